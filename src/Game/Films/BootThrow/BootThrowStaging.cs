namespace Zumel.Cutscenes;

/// <summary>Camera and faces for the boot throw: on the father until the boot is under way, then on the friend.</summary>
[Order(FrameOrder.FilmCamera)]
internal sealed class BootThrowStaging : Component
{
    private const float BootOffSeconds = 1.4f;      // until then it is on his foot
    private const float CutAfterRelease = 0.6f;     // s

    // In metres from the feet of who is shown, along his own axes.
    private static readonly Vector3 fatherEye = new(3.4f, 2.3f, 4.2f);
    private static readonly Vector3 fatherFocus = new(0, 1.8f, 0.5f);
    private static readonly Vector3 friendEye = new(-4.6f, 2.2f, 2.8f);
    private static readonly Vector3 friendFocus = new(0, 1.6f, -0.5f);

    public Phase5BootThrow piece = null!;

    private FilmFace fathersFace = null!;
    private FilmFace friendsFace = null!;

    protected override void Created()
    {
        fathersFace = new(piece.dadAnimation!.Object);
        friendsFace = new(piece.friendAnimation!.Object);
    }

    protected override void LateFrame()
    {
        var sinceRelease = piece.Elapsed - piece.releaseTime;
        var isBootOff = piece.Elapsed >= BootOffSeconds;
        if (piece.boot!.IsEnabled != isBootOff) FeltBoots.Wear(piece.dadAnimation!.Object, isRightOff: isBootOff);
        piece.boot.IsEnabled = isBootOff;
        var shout = Maths.Smooth(1 - 2 * MathF.Abs(sinceRelease));
        fathersFace.Show(DadLook.Cross, 100 * shout);
        friendsFace.Show(default, 0);

        if (sinceRelease < CutAfterRelease) Show(piece.dadAnimation!.Object, fatherEye, fatherFocus);
        else Show(piece.friendAnimation!.Object, friendEye, friendFocus);
    }

    private void Show(SceneObject figure, Vector3 eye, Vector3 focus) =>
        Object.Place(figure.Position + figure.Rotation * eye, figure.Rotation * Rotation.Look(focus - eye));
}
