namespace Zumel.Leisure;

/// <summary>
/// The clothes between hook and father, so that nobody sees one figure become the other: he pulls them over his head and
/// struggles inside, or sheds them and flings them at the hook.
/// </summary>
internal sealed class FlyingCoat(DadBody body, SceneObject clothes)
{
    // Shares of the clip.
    private const float Gripped = 0.28f, OnHead = 0.46f, Found = 0.63f, Hung = 0.9f;

    private const float AboveHead = 0.5f, HalfDepth = 0.1f, Arc = 0.35f;   // metres
    private static readonly Vector3 bundled = new(1.1f, 0.62f, 2), worn = new(1.3f, 1.15f, 2.3f);

    private readonly Vector3 hook = clothes.Position, size = clothes.LocalScale;
    private readonly Quaternion hanging = clothes.Rotation;

    public void PutOn(float share) => Place(Part(share, Gripped, OnHead), Vector3.Lerp(bundled, worn, Part(share, Found, DadWardrobe.SwapAt)));

    public void TakeOff(float share) => Place(1 - Part(share, DadWardrobe.SwapAt, Hung), worn);

    public void HangUp()
    {
        if (clothes.Alive) (clothes.Position, clothes.Rotation, clothes.LocalScale) = (hook, hanging, size);
    }

    private static float Part(float share, float from, float to) => Maths.Smooth(Maths.Unlerp(from, to, share));

    private void Place(float onHim, Vector3 shape)
    {
        if (!clothes.Alive || body.Find(Bone.Head) is not { } head) return;
        var crown = head.Position + Vector3.Up * AboveHead - body.Forward * (HalfDepth * shape.Z);
        clothes.Position = Vector3.Lerp(hook, crown, onHim) + Vector3.Up * (Arc * MathF.Sin(MathF.PI * onHim));
        clothes.Rotation = Quaternion.Slerp(hanging, Rotation.Look(body.Forward), onHim);
        clothes.LocalScale = size * Vector3.Lerp(Vector3.One, shape, onHim);
    }
}
