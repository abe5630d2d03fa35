namespace Zumel.Leisure;

/// <summary>
/// The clothes between hook and father, so that nobody sees one figure become the other: he pulls the coat over his head
/// and struggles inside until the hat drops onto him, or sheds both and flings them at the rack.
/// </summary>
internal sealed class FlyingCoat(DadBody body, SceneObject clothes)
{
    // Shares of the clip.
    private const float Gripped = 0.28f;
    private const float OnHead = 0.46f;
    private const float Found = 0.63f;
    private const float Hung = 0.9f;

    // Metres.
    private const float CoatAboveHead = 0.62f;
    private const float HalfDepth = 0.12f;
    private const float CoatArc = 0.35f;
    private const float HatAboveHead = 0.4f;
    private const float HatArc = 0.7f;

    private static readonly Vector3 bundled = new(1.1f, 0.62f, 2);
    private static readonly Vector3 worn = new(1.3f, 1.15f, 2.6f);

    private sealed class Piece(SceneObject thing)
    {
        private readonly Vector3 place = thing.Position;
        private readonly Vector3 size = thing.LocalScale;
        private readonly Quaternion turn = thing.Rotation;

        public SceneObject Thing => thing;

        public void Fly(float onHim, Vector3 goal, Vector3 facing, float arc, Vector3 shape)
        {
            if (!thing.Alive) return;
            thing.Place(Vector3.Lerp(place, goal, onHim) + Vector3.Up * (arc * MathF.Sin(MathF.PI * onHim)), Quaternion.Slerp(turn, Rotation.Look(facing), onHim));
            thing.LocalScale = size * Vector3.Lerp(Vector3.One, shape, onHim);
        }
    }

    private readonly Piece coat = new(clothes);
    private readonly Piece? hat = clothes.Find("Hat") is { } found ? new(found) : null;

    public void PutOn(float share) =>
        Place(Part(share, Gripped, OnHead), Part(share, OnHead, DadWardrobe.SwapAt), Vector3.Lerp(bundled, worn, Part(share, Found, DadWardrobe.SwapAt)));

    public void TakeOff(float share)
    {
        var onHim = 1 - Part(share, DadWardrobe.SwapAt, Hung);
        Place(onHim, onHim, worn);
    }

    public void HangUp()
    {
        if (!clothes.Alive) return;
        Place(0, 0, Vector3.One);
        hat?.Thing.SetParent(clothes);
        hat?.Thing.IsEnabled = true;
    }

    private static float Part(float share, float from, float to) => Maths.Smooth(Maths.Unlerp(from, to, share));

    private void Place(float coatOnHim, float hatOnHim, Vector3 shape)
    {
        if (!clothes.Alive) return;
        if (hat?.Thing is { } loose)
        {
            if (loose.Parent != clothes.Parent) loose.SetParent(clothes.Parent);        // it is not stretched with the coat
            loose.IsEnabled = clothes.IsEnabled;
        }
        var head = body.Find(Bone.Head)?.Position ?? body.Position;
        coat.Fly(coatOnHim, head + Vector3.Up * CoatAboveHead - body.Forward * (HalfDepth * shape.Z), body.Forward, CoatArc, shape);
        hat?.Fly(hatOnHim, head + Vector3.Up * HatAboveHead, body.Forward, HatArc, Vector3.One);
    }
}
