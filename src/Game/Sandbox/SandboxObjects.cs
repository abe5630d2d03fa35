namespace Zumel.World;

/// <summary>Makes the sandbox's catalogue when it is first asked for: the two fighters, and all that can be carried.</summary>
internal static class SandboxObjects
{
    public const string CloneId = "sandbox_clone";
    public const string SnowmanId = "sandbox_snowman";

    private const float SnowmanRadius = 0.5f;   // in widths of his lowest ball

    [AtStart]
    private static void Define() => Resources.Define(SandboxCatalog.ResourcePath, () => new SandboxCatalog
    {
        entries =
        [
            Fighter(CloneId, "Клон Вуни", SandboxKind.Dad, Clone()),
            Fighter(SnowmanId, "Снеговик", SandboxKind.Snowman, Snowman()),
            .. ItemKind.All.SelectMany(Items),
        ],
    });

    private static SandboxEntry Fighter(string id, string title, SandboxKind kind, SceneObject template) =>
        new() { id = id, title = title, kind = kind, template = template, icon = Resources.Load<Sprite>("pictures/" + id) };

    private static IEnumerable<SandboxEntry> Items(ItemKind kind)
    {
        var item = ItemObjects.Template(kind.Id);
        yield return Entry(kind.Id, kind.Badge == null ? kind.Name : $"{kind.Name} {kind.Badge}", item.Icon);
        if (item.Get<WaterBucketItem>() is not { } bucket) yield break;

        yield return Entry(WaterBucketItem.WaterId, "Ведро с водой", bucket.waterIcon);
        yield return Entry(WaterBucketItem.WaterId + "_hot", "Ведро с горячей водой", bucket.hotIcon, isHot: true);

        SandboxEntry Entry(string id, string title, Sprite? icon, bool isHot = false) =>
            new() { id = id, title = title, icon = icon, template = item.Object, hotWater = isHot };
    }

    private static SceneObject Clone()
    {
        var body = new SceneObject("Clone");
        var figure = Resources.Load<SceneObject>("models/father_winter")!.Clone(body);
        var actor = body.Add(new SandboxActor
        {
            animator = figure.GetOrAdd<Motion>(),
            dadAttackClipLength = Resources.Load<MotionClip>("motion/father/AggressiveSlap")!.Length,
        });
        actor.animator!.Graph = FatherObjects.Motions();
        figure.Add<LivingEyes>();
        figure.Add<LimbSwing>();
        figure.Add<CoatTails>();
        ViewObjects.JoinCrowd(figure);

        body.Add(new CapsuleShape { Radius = actor.radius, Height = actor.height, Center = Vector3.Up * (actor.height / 2) });
        body.Add(new Body { IsKinematic = true });
        body.Add<Walker>();
        return body;
    }

    private static SceneObject Snowman()
    {
        var pose = LivingSnowmanObjects.Figure();
        pose.Object.Add(new SandboxActor
        {
            animator = pose.Need<Motion>(),
            snowmanPose = pose,
            radius = SnowmanRadius,
            height = pose.Need<CapsuleShape>().Height,
        });
        return pose.Object;
    }
}
