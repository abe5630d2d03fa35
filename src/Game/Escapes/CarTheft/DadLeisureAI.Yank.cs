namespace Zumel.Leisure;

/// <summary>How he gets at a boy who sits somewhere.</summary>
public partial class DadLeisureAI
{
    private const float ApproachPatience = 12;      // seconds

    internal CarYank Yank => field ??= new(this);

    /// <summary>The shortest way, whatever he is asked to do meanwhile.</summary>
    internal Steps ApproachCarDriver(Vector3? point)
    {
        if (point == null) yield break;
        Body.ResumeAgent();
        yield return Wait.For(Walk.MoveDirect(point, ApproachPatience, finishBeforeSwitch: true));
    }
}
