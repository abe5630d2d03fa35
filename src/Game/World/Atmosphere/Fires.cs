namespace Zumel.World;

/// <summary>The light of open fires and stoves: it never stands still.</summary>
internal static class Fires
{
    private const float Restless = 0.3f;        // share of the light that comes and goes
    private const float Coals = 1.5f;           // m over the foot of the brazier
    private const float FireDoor = 0.8f;        // m: the height of a stove's door
    private const float BeforeDoor = 0.5f;      // m from that door to the light
    private static readonly Vector3 barrel = new(7.8f, 1.6f, 31.5f);    // just over its rim, on the festive square
    private static readonly Color blaze = Color.Hex("ff8a3c");

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Fires");
        Burn(all, "Brazier", plan.Place("brazier").Position + Vector3.Up * Coals, 3.5f, 6);
        Burn(all, "Barrel", barrel, 6, 9);
        foreach (var name in (ReadOnlySpan<string>)["House stove", "BathStove"]) Stove(all, plan, plan.Piece(name));
    }

    private static void Stove(SceneObject all, Plan plan, Furnishing stove)
    {
        var room = plan.Room(stove.Room);
        var ahead = Rotation.Euler(0, stove.Yaw, 0) * Vector3.Forward;
        var size = stove.Area.Size;
        var front = Vector3.Dot(Vector3.Abs(ahead), size) / 2 + BeforeDoor;
        Burn(all, stove.Name, stove.Area.Middle with { Y = room.FloorY + FireDoor } + ahead * front, 2.5f, 4).Room = room.Bounds;
    }

    private static Light Burn(SceneObject all, string name, Vector3 place, float intensity, float range) =>
        new SceneObject(name + " fire", all) { Position = place }.Add(
            new Light { Kind = LightKind.Point, Color = blaze, Intensity = intensity, Range = range, Flicker = Restless });
}
