using Zumel.Leisure;

namespace Zumel;

/// <summary>The boy as mirrors show him. He is there only while one is in view, and his own eye never sees him.</summary>
[Order(FrameOrder.HiddenRooms)]
internal sealed class BoyInMirrors : Component
{
    private const int UnseenLayer = 31;         // by his own eye
    private const float SlowestWalk = 0.2f;     // m/s
    private const float PaceRate = 8;           // per second
    private const float LowestEye = 1.5f;       // m: lower down he lies

    private static readonly Vector3 eyesOfModel = new(-0.05f, 2.07f, 0.2f);     // as he stands

    public SceneObject figure = null!;
    public Visual[] mirrors = [];
    public MotionClip stance = null!;
    public MotionClip walk = null!;

    private Camera eye = null!;
    private Body body = null!;
    private Skeleton bones = null!;
    private Eyes eyes = null!;
    private Quaternion headAhead;               // against the figure
    private float pace;                         // 0 stands, 1 walks

    protected override void Created()
    {
        eye = Below<Camera>(inactiveToo: true)!;
        body = Need<Body>();
        bones = figure.Below<Skeleton>(inactiveToo: true)!;
        bones.LeavesPrints = false;
        eyes = new(bones);
        headAhead = Quaternion.Inverse(figure.Rotation) * bones.Find(Bone.Head)!.Rotation;
        figure.LocalScale = new(eye.Object.LocalPosition.Y / eyesOfModel.Y);
        foreach (var visual in figure.AllBelow<Visual>(inactiveToo: true))
        {
            visual.CastsShadow = false;
            visual.Object.Layer = UnseenLayer;
        }
        eye.Layers &= ~(1 << UnseenLayer);
    }

    protected override void LateFrame()
    {
        var look = eye.Object;
        var stands = look.LocalPosition.Y > LowestEye;
        figure.IsEnabled = stands && Camera.Main == eye && Array.Exists(mirrors, static mirror => mirror.IsSeen);
        if (!figure.IsEnabled) return;

        pace = Maths.Ease(pace, body.Velocity.Flat.Length() > SlowestWalk ? 1 : 0, PaceRate);
        figure.Place(Object.Position, Rotation.Look(look.Forward.Flat));
        bones.Apply([(stance, 0, 1 - pace), (walk, Maths.Wrap((float)Time.Now, walk.Length), pace)]);
        bones.Find(Bone.Head)!.Rotation = look.Rotation * headAhead;
        eyes.Show(null);                        // they would turn to the camera, were it in his head already
        figure.Position = look.Position - figure.VectorToWorld(eyesOfModel);
    }
}
