namespace Zumel.Interface;

/// <summary>A symbol of the HUD in one colour.</summary>
public class GameplayHudIcon : LineArt
{
    private static readonly Color bone = new(0.98f, 0.89f, 0.72f);

    [Copied] public GameplayHudGlyph glyph { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        // What is white is bone, inlaid in the wood like the father's signs. Colours, which mean something, stay.
        var white = MathF.Min(ink.R, MathF.Min(ink.G, ink.B));
        ink = Color.Lerp(ink, new(ink.R * bone.R, ink.G * bone.G, ink.B * bone.B, ink.A), white);
        switch (glyph)
        {
            case GameplayHudGlyph.Hand:
                Poly((35, 18), (67, 18), (76, 45), (72, 60), (36, 60), (30, 43));
                Stroke((39, 48), (33, 76), 9);
                Stroke((49, 53), (47, 87), 9);
                Stroke((59, 53), (61, 83), 9);
                Stroke((69, 50), (76, 72), 8);
                Stroke((37, 34), (20, 51), 10);
                Stroke((41, 17), (62, 17), 10);
                break;
            case GameplayHudGlyph.Action:
                Arc(48, 72, 19, 4, 28, 25, 310);
                Poly((37, 17), (66, 17), (76, 43), (69, 54), (51, 57), (42, 38), (28, 48), (24, 42));
                Stroke((47, 35), (47, 73), 9);
                Stroke((57, 39), (57, 54), 8);
                Stroke((67, 36), (67, 49), 8);
                break;
            case GameplayHudGlyph.Jump:
                Circle(50, 78, 8);
                Stroke((50, 60), (50, 43), 9);
                Stroke((48, 60), (26, 80), 7);
                Stroke((52, 60), (74, 80), 7);
                Stroke((49, 43), (31, 35), 8);
                Stroke((31, 35), (36, 19), 7);
                Stroke((51, 43), (70, 38), 8);
                Stroke((70, 38), (66, 22), 7);
                break;
            case GameplayHudGlyph.Trash:
                Stroke((26, 70), (74, 70), 7);
                Path(5, (40, 72), (40, 83), (60, 83), (60, 72));
                Path(5, (31, 60), (36, 20), (64, 20), (69, 60));
                Stroke((44, 57), (45, 31), 4);
                Stroke((56, 57), (55, 31), 4);
                break;
            case GameplayHudGlyph.Pause:
                Stroke((36, 24), (36, 76), 12);
                Stroke((64, 24), (64, 76), 12);
                break;
            case GameplayHudGlyph.Throw:
                Circle(76, 80, 9);
                Stroke((34, 22), (55, 22), 8);
                Poly((34, 23), (29, 40), (39, 56), (51, 57), (59, 48), (67, 56), (72, 50), (60, 34), (55, 23));
                Stroke((40, 48), (48, 70), 7);
                Stroke((56, 73), (62, 79), 3);
                Stroke((60, 66), (67, 71), 3);
                break;
            case GameplayHudGlyph.Journal:
                Path(5, (29, 18), (29, 82), (76, 82), (76, 18), (29, 18));
                for (var y = 28; y <= 58; y += 15) Stroke((20, y), (35, y), 5);
                Stroke((45, 64), (65, 64), 4);
                Stroke((45, 50), (65, 50), 4);
                Stroke((45, 36), (58, 36), 4);
                break;
            case GameplayHudGlyph.Close:
                Stroke((28, 28), (72, 72), 6);
                Stroke((28, 72), (72, 28), 6);
                break;
            case GameplayHudGlyph.Bath:
                Poly((24, 38), (76, 38), (70, 18), (30, 18));
                Stroke((19, 40), (81, 40), 5);
                for (var x = 32; x <= 68; x += 18) Path(4, (x, 52), (x - 4, 62), (x + 2, 73), (x, 83));
                break;
            case GameplayHudGlyph.Soup:
                Poly((25, 49), (75, 49), (70, 20), (30, 20));
                Stroke((20, 51), (80, 51), 5);
                Stroke((20, 44), (15, 38), 5);
                Stroke((80, 44), (85, 38), 5);
                Stroke((57, 56), (68, 81), 5);
                Circle(68, 81, 6);
                Path(3, (34, 60), (31, 68), (36, 77));
                break;
            case GameplayHudGlyph.Skewer:
                Stroke((23, 17), (80, 82), 4);
                Stroke((17, 18), (25, 12), 5);
                Meat(39, 37);
                Meat(52, 52);
                Meat(65, 67);
                break;
            case GameplayHudGlyph.Shovel:
                Stroke((35, 77), (49, 84), 5);
                Stroke((35, 77), (44, 61), 4);
                Stroke((49, 84), (58, 68), 4);
                Stroke((44, 61), (58, 68), 4);
                Stroke((51, 65), (67, 36), 5);
                Poly((55, 36), (77, 27), (69, 12), (53, 14), (48, 25));
                break;
            case GameplayHudGlyph.Heart:
                Poly((50, 17), (20, 46), (16, 62), (23, 77), (37, 81), (50, 70), (63, 81), (77, 77), (84, 62), (80, 46));
                break;
            case GameplayHudGlyph.CarKey:
                Arc(34, 68, 17, 7, 32);
                Stroke((47, 55), (79, 23), 8);
                Stroke((64, 38), (73, 47), 7);
                Stroke((72, 30), (81, 39), 7);
                break;
            case GameplayHudGlyph.ExitCar:
                Path(6, (37, 21), (24, 21), (24, 81), (62, 81), (62, 65));
                Stroke((41, 47), (84, 47), 7);
                Path(7, (73, 61), (87, 47), (73, 33));
                break;
            case GameplayHudGlyph.Check:
                Path(7, (24, 49), (43, 30), (78, 73));
                break;
            case GameplayHudGlyph.Search:
                Arc(43, 58, 23, 6, 40);
                Stroke((60, 40), (82, 18), 9);
                break;
            case GameplayHudGlyph.Process:
                Path(5, (71, 20), (29, 20), (29, 80), (57, 80), (71, 65), (71, 20));
                Path(4, (57, 80), (57, 65), (71, 65));
                Stroke((40, 49), (60, 49), 4);
                Stroke((40, 37), (56, 37), 4);
                break;
            case GameplayHudGlyph.Axe:
                Stroke((28, 19), (67, 79), 8);
                Poly((50, 74), (64, 83), (83, 77), (84, 54), (72, 50), (64, 65));
                Stroke((81, 56), (82, 74), 3);
                break;
            case GameplayHudGlyph.Usb:
                Path(7, (35, 61), (35, 23), (65, 23), (65, 61), (35, 61));
                Path(5, (40, 63), (40, 82), (60, 82), (60, 63));
                Stroke((46, 72), (46, 77), 3);
                Stroke((54, 72), (54, 77), 3);
                break;
            case GameplayHudGlyph.Talk:
                Path(5, (23, 76), (77, 76), (83, 68), (83, 40), (74, 32), (45, 32), (27, 18), (29, 32), (20, 37), (17, 45), (17, 67), (23, 76));
                Circle(35, 54, 3);
                Circle(50, 54, 3);
                Circle(65, 54, 3);
                break;
        }
    }

    private void Meat(float x, float y) => Poly((x - 13, y), (x, y - 12), (x + 13, y), (x, y + 12));

    private void Path(float width, params ReadOnlySpan<(float X, float Y)> points)
    {
        for (var i = 1; i < points.Length; i++) Stroke(points[i - 1], points[i], width);
    }
}
