namespace Zumel.Leisure;

/// <summary>
/// A place of his in which there is no room for the boy as well, such as the outhouse. He waits for the boy to come out, and then
/// takes him out. All measures are those of a marker.
/// </summary>
internal sealed class RoomForOne(DadLeisureAI dad, SceneObject marker, Vector2 from, Vector2 to, Vector2 exit)
{
    private const float Patience = 3;               // s that he waits for the boy to come out
    private const float LongestLead = 2;            // s that he takes to put him out
    private const float Level = 1.5f;               // m above or below the marker
    private const float SetDown = 0.3f;             // m from the exit

    private Vector3 Exit => marker.PointToWorld(new(exit.X, 0, exit.Y));

    public bool HasBoy
    {
        get
        {
            if (Controller.instance is not { } boy || dad.Shove.StepsOverBoy) return false;
            var place = marker.PointToLocal(boy.Object.Position);
            return place.X > from.X && place.X < to.X && place.Z > from.Y && place.Z < to.Y && MathF.Abs(place.Y) < Level;
        }
    }

    /// <summary>Each frame, where he has no time to wait.</summary>
    public void KeepClear()
    {
        if (HasBoy) dad.Shove.Lead(Controller.instance!, Exit);
    }

    /// <summary>In anger, in need and with a frozen seat he has no patience.</summary>
    public bool IsPatient => !dad.IsRushingToToilet && !dad.aggressionBusy && !dad.IsFrozenToiletPanic;

    public Steps BoyLeaves()
    {
        for (var passed = 0f; IsPatient && passed < Patience && HasBoy; passed += Time.Delta) yield return Wait.Frame;
        if (!HasBoy) yield break;
        for (var passed = 0f; passed < LongestLead && Controller.instance is { } boy; passed += Time.Delta)
        {
            if ((boy.Object.Position - Exit).Flat.Length() < SetDown) yield break;
            dad.Shove.Lead(boy, Exit);
            yield return Wait.Frame;
        }
    }
}
