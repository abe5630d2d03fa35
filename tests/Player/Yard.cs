namespace Zumel.Tests;

/// <summary>The boy in the yard, moved by keys and mouse as a player would.</summary>
internal sealed class Yard : IDisposable
{
    private const float DegreesPerPixel = 0.2f;

    public readonly TestGame Game;
    public readonly Controller Boy;
    public readonly PlayerInventory Pockets;

    public static readonly Vector3 Meadow = new(-12, 0.2f, 15);

    public Yard(Vector3? start = null, bool draws = false, bool touch = false)
    {
        Game = new(new() { Scene = DaruzScene.Name, Draws = draws, Touch = touch });
        Boy = Controller.instance!;
        Pockets = Boy.Need<PlayerInventory>();
        Game.Frames(2);
        if (start is { } place) Stand(place);
    }

    public void Dispose() => Game.Dispose();

    public Vector3 Place => Boy.Body.Position;
    public Vector3 Eye => Boy.cameraTransform!.Position;

    /// <summary>Puts him there with firm ground under his feet, looking level in this direction.</summary>
    public void Stand(Vector3 place, float yaw = 0)
    {
        Boy.Object.Position = place;
        LookAlong(yaw, 0);
        Game.Until(() => Boy.IsGrounded);
        Game.Seconds(0.3f);
    }

    public void LookAlong(float yaw, float pitch)
    {
        Game.Frames();
        Turn(Game, yaw, pitch);
        Game.Frames(2);
    }

    /// <summary>Moves the mouse so far that he looks there, in degrees; positive pitch is up.</summary>
    public static void Turn(TestGame game, float yaw, float pitch)
    {
        var now = Rotation.Angles(Controller.instance!.cameraTransform!.Rotation);
        game.MoveMouse(new Vector2(Maths.AngleTo(now.Y, yaw), pitch + now.X) / DegreesPerPixel);
    }

    public void LookAt(Vector3 place)
    {
        var angles = Rotation.Angles(Rotation.Look(place - Eye));
        LookAlong(angles.Y, -angles.X);
    }

    /// <summary>How far he comes over the ground.</summary>
    public float Walk(float seconds, Key key = Key.W)
    {
        var start = Place;
        Game.Hold(key);
        Game.Seconds(seconds);
        Game.Release(key);
        return (Place - start).Flat.Length();
    }

    /// <summary>Something solid to stand on or to bump into, its upper side this high.</summary>
    public SceneObject Block(Vector3 middle, Vector3 size)
    {
        var block = new SceneObject("Block") { Position = middle };
        block.Add(new BoxShape { Size = size });
        Scenes.Active.Add(block);
        return block;
    }

    /// <summary>Takes the snow off a path from here to there, as a patient boy would.</summary>
    public void Clear(Vector3 from, Vector3 to)
    {
        var snow = Scenes.Find<DaruzSnow>()!;
        var side = Vector3.Cross(Vector3.UnitY, (to - from).Normalized);
        for (var along = 0f; along <= 1; along += 0.5f / (to - from).Length())
            for (var aside = -2f; aside <= 2; aside += 0.5f)
                snow.Stamp(Vector3.Lerp(from, to, along) + side * aside, 1, SnowStampMode.Remove);
        Game.Frames(2);
    }

    /// <summary>The same for every path of the yard.</summary>
    public static void ClearAllPaths(Vector3? butBlockAt = null)
    {
        var snow = Scenes.Find<DaruzSnow>()!;
        var spared = butBlockAt is { } place ? snow.Blocks.At(place) : null;
        foreach (var path in DaruzPathLayout.Paths)
            for (var i = 1; i < path.Length; i++)
                for (var along = 0f; along <= 1; along += 0.5f / Vector2.Distance(path[i - 1], path[i]))
                {
                    var point = Vector2.Lerp(path[i - 1], path[i], along);
                    var spot = new Vector3(point.X, 0, point.Y);
                    if (!Equals(snow.Blocks.At(spot), spared)) snow.Stamp(spot, 2, SnowStampMode.Remove);
                }
    }

    /// <summary>Into his pockets, and into his hand.</summary>
    public InventoryItem Give(string id, int count = 1)
    {
        Assert.True(Pockets.TryGrantStack(ItemObjects.Template(id), count, int.MaxValue) && Pockets.SelectItem(id));
        Game.Frames(2);
        return Pockets.SelectedItem!;
    }

    public InventoryItem Lay(string id, Vector3 place)
    {
        var item = ItemObjects.Template(id).Object.Spawn(place, Quaternion.Identity).Need<InventoryItem>();
        item.Need<Body>().IsKinematic = true;
        return item;
    }
}
