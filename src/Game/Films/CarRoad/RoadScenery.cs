namespace Zumel.World;

/// <summary>What lines the country road. It is there only while the film plays.</summary>
internal static class RoadScenery
{
    private const float FenceLength = 9;            // m
    private const float TreesApart = 7;             // m
    private const float Clearing = 10;              // m without trees round a sight

    // Metres from the road to each row of firs, and how much taller than their models they are. The last row hides the end of the land.
    private static readonly (float Aside, float Scale)[] rows = [(27, 0.9f), (35, 1.15f), (42, 1.5f)];

    // Metres along the road, and to the right of its middle. The second one runs behind the standing camera.
    private static readonly (float From, int Pieces, float Aside)[] fences = [(52, 5, -7), (100, 14, 13), (196, 9, -7), (214, 7, 7)];

    private static readonly (string Model, float X, float Z, float Yaw)[] sights =
    [
        // The end of our village
        ("neighbour_house_2", 80, 62, 180),
        ("neighbour_house_3", 106, 63, 172),
        ("neighbour_house_1", 135, 66, 168),
        ("woodpile", 147, 62, 170),

        // The field that the standing camera looks over: a farm with its lights on, the children's snowman, and what grows at the camera's feet
        ("neighbour_house_1", 207, 37, 50),
        ("fir_young", 215.5f, 42, 0),
        ("woodpile", 213, 35, 60),
        ("snowman", 222, 51.4f, 80),
        ("bush", 229, 47.2f, 0),
        ("dry_grass", 233.5f, 51, 40),
        ("dry_grass", 236.5f, 49.2f, 160),
        ("dry_grass", 252, 50, 100),
        ("haystack", 214, 73, 0),
        ("haystack", 226, 76, 70),
        ("elk", 221.5f, 67.4f, 135),
        ("windmill", 255, 89, 195),

        // Seen from above
        ("haystack", 283, 67, 20),
        ("snowman", 297, 59.5f, 150),
        ("fir_young", 304, 64, 0),
        ("haystack", 316, 62, 140),
        ("snow_fort", 331, 59.5f, 190),
        ("fir_young", 340, 59, 90),
        ("woodpile", 351, 59, 185),

        // The next village
        ("neighbour_house_3", 409, 67, 150),
        ("neighbour_house_1", 416, 40, 10),
        ("neighbour_house_2", 432, 72, 150),
        ("neighbour_house_3", 438, 43, 20),
        ("square_tree", 446, 68, 0),
        ("snowman", 453, 53.5f, 60),
    ];

    public static void Build(SceneObject film, Plan plan, SceneObject[] route)
    {
        var all = new SceneObject("Scenery", film);
        var road = new FilmRoute(pointsPerLeg: 4);
        road.EnsurePath(route);
        Models.Place(all, "country_road", Vector3.Zero, Quaternion.Identity);
        foreach (var (model, x, z, yaw) in sights) Put(model, new(x, 0, z), yaw);
        foreach (var x in (float[])[414, 432, 450]) Glow(all, road.At(x - route[0].Position.X) + Vector3.Up * 7.5f);

        foreach (var (from, pieces, aside) in fences)
            for (var i = 0; i < pieces; i++)
            {
                var distance = from + i * FenceLength;
                Put("rail_fence", Beside(distance, aside), Rotation.Angles(Rotation.Look(road.Heading(distance, 4))).Y + 90);
            }

        var dice = new Dice(19);
        foreach (var (aside, scale) in rows)
            for (var distance = 0f; distance < road.Length; distance += TreesApart)
                foreach (var side in (int[])[-1, 1])
                {
                    var place = Beside(distance + dice.Range(0f, TreesApart), side * (aside + dice.Range(-3f, 3f)));
                    if (Array.Exists(sights, sight => Vector3.Distance(new(sight.X, 0, sight.Z), place) < Clearing)) continue;
                    var tree = Put(dice.Range(0f, 1f) < 0.6f ? "fir_tall" : "fir_wide", place, dice.Range(0f, 360f));
                    tree?.LocalScale = new(scale * dice.Range(0.8f, 1.2f));
                }

        Vector3 Beside(float distance, float right) => road.At(distance) + Vector3.Cross(Vector3.Up, road.Heading(distance, 8)) * right;

        SceneObject? Put(string model, Vector3 place, float yaw) =>
            Models.Place(all, model, Ground.Under(place, plan) - Vector3.Up * 0.15f, Rotation.Euler(0, yaw, 0));
    }

    /// <summary>The light of a garland across the road.</summary>
    private static void Glow(SceneObject parent, Vector3 place) =>
        new SceneObject("Light", parent) { Position = place }.Add(
            new Light { Kind = LightKind.Point, Color = Color.Hex("ffa040"), Intensity = 30, Range = 15 });
}
