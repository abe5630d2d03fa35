namespace Zumel.Interface;

/// <summary>Lets a page that has just been opened fade in, also while time stands still. It can be used from its first frame on.</summary>
internal sealed class SoftEntry : Component
{
    private const float Seconds = 0.16f;
    private const float First = 0.3f;           // opacity of its first frame

    private UiGroup? group;
    private double began;

    public static void Play(SceneObject page)
    {
        var entry = page.GetOrAdd<SoftEntry>();
        entry.began = Time.RealNow;
        entry.IsEnabled = true;
        entry.Show();
    }

    protected override void LateFrame() => Show();

    private void Show()
    {
        group ??= Object.GetOrAdd<UiGroup>();
        var share = Time.RealSince(began) / Seconds;
        group.Alpha = Maths.Lerp(First, 1, Maths.Smooth(share));
        IsEnabled = share < 1;
    }
}
