namespace Zumel.Tests.Pictures;

/// <summary>What stands before the camera for one picture.</summary>
internal sealed class Stage
{
    public static readonly Bone[] LeftArm = [Bone.LeftUpperArm, Bone.LeftLowerArm, Bone.LeftHand],
        RightArm = [Bone.RightUpperArm, Bone.RightLowerArm, Bone.RightHand];

    private readonly SceneObject root = Scenes.Active.Create("Stage");

    public void Look(Vector3 from, Vector3 to, float fieldOfView)
    {
        var eye = new SceneObject("Eye", root);
        eye.Add(new Camera { Order = 1000, FieldOfView = fieldOfView });
        eye.Place(from, Rotation.Look(to - from));
    }

    public SceneObject Model(string name, Vector3 place, float turn) =>
        Models.Place(root, name, place, Rotation.Euler(0, turn, 0)) ?? throw new InvalidDataException($"There is no model {name}.");

    public void Open(string leaf, float angle) => Scenes.FindObject("Fences")!.Find(leaf)!.LocalRotation = Rotation.Euler(0, angle, 0);

    /// <summary>Somebody in the middle of a move.</summary>
    public Skeleton Figure(string model, string clip, float progress, Vector3 place, float turn, string face)
    {
        var figure = Model(model, place, turn);
        var motion = figure.GetOrAdd<Motion>();
        motion.Graph = new(new MotionState { Name = clip, Clip = Resources.Load<MotionClip>("motion/" + clip) });
        motion.Speed = 0;
        motion.Play(clip, progress);
        foreach (var skin in figure.AllBelow<SkinnedVisual>())
            if (skin.MorphIndex(face) is >= 0 and var shape) skin.SetMorph(shape, 100);
        figure.GetOrAdd<LivingEyes>();
        return figure.Need<Skeleton>();
    }

    /// <summary>Two dozen smiling fathers who walk on the spot, 5 to 11 m before the eye, with the house behind them.</summary>
    public void Crowd()
    {
        var eye = new Vector3(-9, 2.5f, 16);
        Look(eye, eye - Vector3.UnitZ, 60);
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 6; column++)
            {
                var place = eye + new Vector3((column - 2.5f + row % 2 * 0.5f) * 1.7f, 0, -5 - 2 * row);
                var figure = Figure("father_winter", "father/Walk", column / 6f, Ground.Under(place, Plan.Estate), 0, "Smile");
                figure.Above<Motion>()!.Speed = 1;
            }
    }

    /// <summary>Clears a block of a path.</summary>
    public void Shovel(Vector3 place) => Scenes.Find<DaruzSnow>()!.Stamp(place, 1, DynamicSnowSystem.SnowStampMode.Remove);

    /// <summary>Once they have taken their poses.</summary>
    public void After(Action finish) => new SceneObject("Pose", root).Add(new Finish { Step = finish });

    public void Clear() => root.Destroy();

    /// <summary>No interface in the picture, and no father but those who are asked to pose.</summary>
    public static void Clean()
    {
        HideInterface();
        Scenes.Find<DadLeisureAI>()!.Object.IsEnabled = false;
    }

    public static void HideInterface()
    {
        foreach (var canvas in Scenes.FindAll<Canvas>(inactiveToo: true)) canvas.Object.IsEnabled &= canvas.IsInWorld;
    }

    /// <summary>Straightens an arm that way.</summary>
    public static void Stretch(Skeleton figure, Bone[] arm, Vector3 way)
    {
        for (var i = 0; i < arm.Length - 1; i++)
        {
            var (joint, next) = (figure.Find(arm[i])!, figure.Find(arm[i + 1])!);
            joint.Rotation = Rotation.Between(next.Position - joint.Position, way) * joint.Rotation;
        }
    }

    private sealed class Finish : Component
    {
        public Action Step = null!;

        protected override void LateFrame() => Step();
    }
}
