namespace Zumel.World;

/// <summary>The small scene that shows the boot thrown at a friend.</summary>
internal static class BootThrowScene
{
    public const string Name = "BootThrow";

    private const float HeadHeight = 2;         // m, of the friend while he stands
    private const float BootScale = 2;          // the model is half as large as his boot
    private const float BootAboveSnow = 0.12f;  // m: it sticks in, but is still seen
    private const float SkidDistance = 2.6f;    // m behind the friend, where it comes down

    private static readonly Vector3 fathersPlace = new(-11, 0, 1);
    private static readonly Vector3 friendsPlace = new(-11, 0, 15);

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        FilmSet.Build(scene);
        yield return 0.5f;
        var stage = scene.Create("Boot throw");
        var father = Stand(stage, "father_winter", fathersPlace, friendsPlace);
        var friend = Stand(stage, "neighbour_mustard", friendsPlace, fathersPlace);
        CostumeObjects.Dress(father);
        var fathersBones = father.Need<Skeleton>();
        var hand = fathersBones.Find(Bone.RightHand)!;
        var boot = Models.Place(stage, "thrown_boot", default, Quaternion.Identity)!;
        boot.LocalScale *= BootScale;

        var piece = stage.Add(new Phase5BootThrow
        {
            dadAnimation = fathersBones,
            friendAnimation = friend.Need<Skeleton>(),
            dadThrow = FilmCast.Clip("father/BootThrow"),
            friendDuck = FilmCast.Clip("boy/Duck"),
            rightHand = hand,
            boot = boot,
            bootGrip = new(0, 0.2f, 0),
            palmOffset = hand.PointToLocal(fathersBones.Find(Bone.RightMiddle1)!.Position),
            missTarget = new("Miss target", stage) { Position = friend.Position + Vector3.Up * HeadHeight },
            landingHeight = Ground.Under(friend.Position - friend.Forward * SkidDistance, Plan.Estate).Y + BootAboveSnow,
            throwSound = Noise(father, "snowball/throw_1"),
            duckSound = Noise(friend, "foley/swish"),
        });

        var eye = scene.Create("Camera");
        eye.Add(new Camera { FieldOfView = 45 });
        eye.Add<Ear>();
        eye.Add(new BootThrowStaging { piece = piece });
        yield return 1;
    }

    private static SceneObject Stand(SceneObject stage, string model, Vector3 place, Vector3 facing) =>
        Models.Place(stage, model, Ground.Under(place, Plan.Estate), Rotation.Look(facing - place))!;

    private static Speaker Noise(SceneObject figure, string sound) =>
        figure.Add(new Speaker { Clip = Resources.Load<SoundClip>("sounds/" + sound), Space = 0 });
}
