/*
 * Builds scenes for measuring the engine under load. Busy fills a yard with solids, animated
 * figures, hopping bodies, walkers and counters; Quiet keeps the ground and the counters but has
 * one walking figure and no loose bodies. Seen sets up things to draw and a HUD instead. The small
 * components at the end keep the scenes at work frame after frame, and places and sizes come from
 * the shared dice.
 */
namespace Zumel.Tests.Bench;

/// <summary>A crowded yard, made of what the engine has.</summary>
internal static class BenchScene
{
    private const float Width = 90;             // metres
    private const int Fixed = 3000, Awake = 50, Figures = 12, Passes = 3, Walkers = 6, Hooked = 1500;

    private static Scene Scene => Scenes.Active;

    public static void Busy()
    {
        Ground();
        for (var i = 0; i < Figures; i++) Figure(Spot());
        Loose(Awake);
        for (var i = 0; i < Walkers; i++) Scene.Add(new SceneObject("Walker") { Position = Spot() });
        // The Walker is added while the Stroller is being made, so it is there before the Stroller
        // that drives it.
        foreach (var root in Scene.Roots)
            if (root.Name == "Walker") root.Add(new Stroller { Walker = root.Add<Walker>() });
        for (var i = 0; i < Hooked; i++) Scene.Create("Hooked").Add<Counter>();
    }

    public static void Quiet()
    {
        Ground();
        var figure = Figure(default);
        figure.Add(new Stroller { Walker = figure.Add<Walker>() });
        for (var i = 0; i < Hooked; i++) Scene.Create("Hooked").Add<Counter>();
    }

    /// <summary>
    /// Up to 40.5 m from the middle along each axis, which leaves 4.5 m to the edge of the floor.
    /// </summary>
    private static Vector3 Spot() => new(Dice.Game.Range(-0.45f, 0.45f) * Width, 0, Dice.Game.Range(-0.45f, 0.45f) * Width);

    public static void Floor()
    {
        var ground = Scene.Create("Ground");
        // Half of its height of 2 m lies below this point and half above, so the top is at 0,
        // where everything else stands.
        ground.Position = new(0, -1, 0);
        ground.Add(new BoxShape { Size = new(Width, 2, Width) });
    }

    private static void Ground()
    {
        Floor();
        // Starts at 1 because the floor is the first of the Fixed solids.
        for (var i = 1; i < Fixed; i++)
        {
            var size = new Vector3(Dice.Game.Range(0.1f, 0.8f), Dice.Game.Range(0.1f, 2f), Dice.Game.Range(0.1f, 0.8f));
            // Raised by half its height, so it stands on the floor.
            var box = new SceneObject("Box") { Position = Spot() + Vector3.Up * size.Y / 2, Rotation = Rotation.Euler(0, Dice.Game.Range(0f, 360), 0) };
            box.Add(new BoxShape { Size = size });
            Scene.Add(box);
        }
        // Baked only after all the boxes stand, since the map is found from the solids; the
        // Strollers need it to find their ways.
        Walking.Add(WalkMap.Bake(new(new(0, 2, 0), new(Width, 6, Width))));
    }

    private static SceneObject Figure(Vector3 at)
    {
        var figure = Resources.Load<SceneObject>("models/father_house")!.Spawn(at, Quaternion.Identity);
        var walk = Resources.Load<MotionClip>("motion/father/Walk")!;
        figure.Add(new Motion { Graph = new(new MotionState { Name = "Walk", Clip = walk }) });
        // Each pass turns the bones again from where the one before left them, which multiplies
        // the work per figure.
        for (var i = 0; i < Passes; i++) figure.Add<LatePose>();
        return figure;
    }

    public static void Loose(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var thing = new SceneObject("Loose") { Position = Spot() + Vector3.Up * 3 };
            // Spheres and boxes by turns, so that collisions of both kinds occur.
            if (i % 2 == 0) thing.Add(new SphereShape { Radius = 0.2f });
            else thing.Add(new BoxShape { Size = new(0.3f, 0.4f, 0.5f) });
            thing.Add(new Hopper { Body = thing.Add<Body>() });
            Scene.Add(thing);
        }
    }

    /// <summary>600 things, 10 figures and a full HUD before the camera.</summary>
    public static void Seen()
    {
        var eye = Scene.Create("Eye");
        eye.Position = new(0, 3, -12);
        eye.Add<Camera>();
        var sun = new SceneObject("Sun") { Rotation = Rotation.Euler(40, 30, 0) };
        sun.Add(new Light { Kind = LightKind.Sun });
        Scene.Add(sun);

        // 20 heights, from 0.02 to 0.4 m, and 20 colours give up to 400 different pairs.
        var meshes = Enumerable.Range(1, 20).Select(i => Mesh.Box(new(0.2f, 0.02f * i, 0.2f))).ToArray();
        var materials = Enumerable.Range(0, 20).Select(i => new Material { Color = new(i / 20f, 0.5f, 0.5f) }).ToArray();
        for (var i = 0; i < 600; i++)
        {
            // 30 in a row, 20 rows deep: number 65 is in column 5 of row 2, at x = -4 and z = 1.2.
            var thing = new SceneObject("Thing") { Position = new(i % 30 * 0.4f - 6, 0, i / 30 * 0.6f) };
            thing.Add(new MeshVisual { Mesh = Dice.Game.Pick(meshes), Materials = [Dice.Game.Pick(materials)] });
            Scene.Add(thing);
        }
        for (var i = 0; i < 10; i++) Figure(new(i * 1.2f - 6, 0, 3));

        var canvas = Scene.Create("Canvas");
        canvas.Add<Canvas>();
        for (var i = 0; i < 60; i++)
        {
            // Ten in a row with 10 between panels of 100: number 23 is at 330, 220.
            var corner = new Vector2(i % 10, i / 10) * 110;
            var panel = Ui.Create<Picture>(canvas, "Panel");
            panel.Rect.Pin(default, corner, new(100));
            var label = Ui.Create<Label>(panel.Object, "Label");
            label.Text = "Вуня идёт";
            label.Rect.Fill();
        }
        // Only one of the 60 labels gets a changing text; the others stay as they are.
        canvas.Add(new Ticker { Label = canvas.Below<Label>()! });
    }

    /// <summary>
    /// Does next to nothing, so that 1500 of them show what calling a component each frame costs.
    /// </summary>
    private sealed class Counter : Component
    {
        public int Frames { get; private set; }
        protected override void Frame() => Frames++;
    }

    /// <summary>Never comes to rest.</summary>
    private sealed class Hopper : Component
    {
        public Body Body = null!;
        private double next;

        protected override void PhysicsStep()
        {
            if (Time.Now < next) return;
            next = Time.Now + Dice.Game.Range(0.5f, 1);
            // The last part pulls towards the middle, more strongly the farther out: at 40 m it is
            // 2 m/s, as much as the random part's factor.
            Body.Velocity = Dice.Game.InSphere() * 2 + Vector3.Up * 3 - Body.Position.Flat * 0.05f;      // and not over the edge
        }
    }

    private sealed class Stroller : Component
    {
        public Walker Walker = null!;

        protected override void Frame()
        {
            // Picks a new goal shortly before arriving, so the walker hardly stands still and
            // paths are sought again and again.
            if (!Walker.HasPath || Walker.Remaining < 0.5f) Walker.GoTo(Spot());
        }
    }

    /// <summary>Turns ten limbs of two bones, as reaching for things does.</summary>
    private sealed class LatePose : Component
    {
        private static readonly Bone[] limbs =
        [
            Bone.LeftUpperArm, Bone.RightUpperArm, Bone.LeftUpperLeg, Bone.RightUpperLeg, Bone.Neck,
            Bone.LeftIndex1, Bone.RightIndex1, Bone.LeftMiddle1, Bone.RightMiddle1, Bone.Spine,
        ];
        private readonly List<(SceneObject Upper, SceneObject Lower)> bones = [];

        protected override void Created()
        {
            var skeleton = Need<Skeleton>();
            foreach (var limb in limbs)
                if (skeleton.Find(limb) is { Children.Count: > 0 } upper) bones.Add((upper, upper.Children[0]));
        }

        protected override void LateFrame()
        {
            foreach (var (upper, lower) in bones)
            {
                // Aims the limb at a point 1 cm above its child, a very small turn that still
                // costs the full calculation.
                var towards = Rotation.Between(lower.Position - upper.Position, lower.Position - upper.Position + Vector3.Up * 0.01f);
                upper.Rotation = towards * upper.Rotation;
                lower.Rotation = Quaternion.Slerp(lower.Rotation, upper.Rotation, 0.05f);
            }
        }
    }

    /// <summary>A text of the HUD that changes twice a second.</summary>
    private sealed class Ticker : Component
    {
        private static readonly string[] texts = ["12:00", "12:01"];
        public Label Label = null!;
        /// <summary>
        /// At 0.6 s the product is 1.2, cut to 1, which gives the second text; at 1.2 s it is cut
        /// to 2, whose lowest bit is 0, and the first returns.
        /// </summary>
        protected override void Frame() => Label.Text = texts[(int)(Time.Now * 2) & 1];
    }
}
