/*
 * Draws one of the menu icons from polygons and strokes, chosen by the icon property. LineArt
 * calls Draw after setting ink to the graphic's colour, and maps the box of 100 x 100 to the
 * rectangle. Simple icons are written out in the switch; the others have a method of their own,
 * and Ring, Outline, RoundedOutline and Band supply shapes that several steps of Poly or Line make
 * up. Later shapes cover earlier ones, so details in another ink come last, and ink is set back to
 * Color after them.
 */
namespace Zumel.Interface;

/// <summary>An icon of the menus, drawn in its colour.</summary>
public class WinterIconGraphic : LineArt
{
    /// <summary>
    /// Setting the same icon again costs no redraw.
    /// </summary>
    [Copied] public WinterIcon icon { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>
    /// These two fill the rectangle, and LineArt then clamps their points to 0 to 100; the other
    /// icons keep their proportions in a centred square.
    /// </summary>
    protected override bool Stretches => icon is WinterIcon.Landscape or WinterIcon.Frost;

    protected override void Draw()
    {
        // A number without a case, such as 26, draws nothing. Poly makes a fan of triangles from
        // its first point, so when you change a shape, keep all its points visible from that one.
        switch (icon)
        {
            case WinterIcon.Play: Poly((30, 15), (82, 50), (30, 85)); break;
            case WinterIcon.Settings: Gear(); break;
            case WinterIcon.Exit:
                Lines(5, (44, 17), (22, 17), (22, 83), (44, 83));
                Lines(5, (45, 50), (85, 50));
                Lines(5, (70, 66), (86, 50), (70, 34));
                break;
            case WinterIcon.Back:
                Lines(5, (18, 50), (83, 50));
                Lines(5, (18, 50), (43, 73));
                Lines(5, (18, 50), (43, 27));
                break;
            case WinterIcon.Mouse:
                // The last argument squeezes only the width: the ring is 29 high from its middle
                // but 0.65 * 29 = 18.85 wide, and its wall is thinner at the sides.
                Ring(50, 50, 29, 24, 28, 0.65f);
                Lines(3, (50, 79), (50, 57));
                Lines(3, (27, 54), (73, 54));
                break;
            case WinterIcon.Graphics:
                Outline(10, 20, 80, 62);
                Lines(5, (17, 29), (37, 50), (51, 38), (70, 64), (85, 43));
                break;
            case WinterIcon.Monitor:
                Outline(8, 27, 84, 57);
                Lines(5, (50, 27), (50, 14));
                Lines(5, (32, 12), (68, 12));
                break;
            case WinterIcon.Pause:
                Box(27, 20, 16, 60);
                Box(57, 20, 16, 60);
                break;
            case WinterIcon.Ushanka: Ushanka(); break;
            case WinterIcon.Landscape: Landscape(); break;
            case WinterIcon.Frost: Frost(); break;
            case WinterIcon.Cube:
                Lines(5, (50, 92), (12, 72), (12, 28), (50, 8), (88, 28), (88, 72), (50, 92));
                Lines(5, (12, 72), (50, 51));
                Lines(5, (88, 72), (50, 51));
                Lines(5, (50, 51), (50, 8));
                break;
            case WinterIcon.Globe: Globe(); break;
            case WinterIcon.ChevronDown: Lines(6, (20, 65), (50, 35), (80, 65)); break;
            case WinterIcon.Trophy:
                Poly((27, 88), (73, 88), (70, 57), (62, 44), (54, 39), (46, 39), (38, 44), (30, 57));
                Box(45, 19, 10, 24);
                Box(30, 9, 40, 10);
                Lines(6, (28, 78), (12, 78), (14, 58), (24, 48), (38, 47));
                Lines(6, (72, 78), (88, 78), (86, 58), (76, 48), (62, 47));
                break;
            case WinterIcon.VK:
                Box(43, 23, 12, 54);
                // Three strips make up the curved parts beside the upright bar. In each, the first
                // four points are one edge and the last four the other.
                Band((4, 77), (5, 42), (17, 23), (44, 23), (17, 77), (18, 53), (26, 38), (44, 36));
                Band((54, 45), (73, 45), (86, 57), (92, 77), (54, 56), (65, 56), (74, 64), (78, 77));
                Band((54, 46), (67, 46), (77, 35), (81, 23), (54, 56), (75, 56), (90, 41), (95, 23));
                break;
            case WinterIcon.YouTube:
                RoundedOutline(7, 20, 86, 60, 17, 5);
                Poly((42, 33), (68, 50), (42, 67));
                break;
            case WinterIcon.Telegram:
                // Three triangles that meet at (91, 82) and (37, 43), as a folded sheet would.
                Poly((8, 53), (91, 82), (37, 43));
                Poly((91, 82), (70, 17), (49, 36));
                Poly((37, 43), (46, 37), (37, 26));
                break;
            case WinterIcon.Endings:
                RoundedOutline(17, 20, 66, 48, 4, 4);
                Lines(5, (17, 68), (77, 85));
                Lines(4, (24, 67), (29, 79));
                Lines(4, (42, 72), (47, 84));
                Lines(4, (61, 77), (66, 89));
                Poly((43, 32), (64, 44), (43, 56));
                break;
            case WinterIcon.Timer:
                Ring(50, 47, 36, 31, 64);
                Lines(4, (50, 47), (50, 69));
                Lines(4, (50, 47), (66, 38));
                Lines(4, (39, 91), (61, 91));
                Lines(4, (50, 91), (50, 83));
                break;
            case WinterIcon.Tools:
                Lines(12, (14, 15), (73, 74));
                Poly((59, 71), (66, 87), (80, 92), (71, 78), (69, 66));
                Poly((59, 71), (78, 69), (92, 80), (87, 64), (72, 58));
                Lines(12, (29, 71), (85, 15));
                Lines(18, (12, 55), (46, 89));
                break;
            case WinterIcon.Hanger:
                Lines(5, (40, 73), (44, 82), (55, 82), (60, 74), (50, 60), (50, 53));
                Lines(5, (50, 54), (6, 24), (9, 19));
                Lines(5, (8, 19), (92, 19));
                Lines(5, (91, 19), (94, 24), (50, 54));
                break;
            case WinterIcon.Padlock:
                // The ring reaches down to y = 36 and the box up to y = 56, so the box swallows
                // the lower part and only a bow stands out above it.
                Ring(50, 62, 26, 16, 24);
                Box(16, 12, 68, 44);
                break;
            case WinterIcon.Crown:
                // Three overlapping triangles on the common base y = 28; the box below stops at y
                // = 23 and leaves a gap of 5.
                Poly((19, 28), (9, 73), (51, 28));
                Poly((30, 28), (50, 84), (70, 28));
                Poly((49, 28), (91, 73), (81, 28));
                Box(20, 16, 60, 7);
                Circle(9, 74, 5, 12);
                Circle(50, 85, 5, 12);
                Circle(91, 74, 5, 12);
                break;
            case WinterIcon.Door:
                RoundedOutline(10, 10, 43, 80, 3, 6);
                Circle(41, 50, 4, 12);
                Lines(6, (60, 50), (95, 50));
                Lines(6, (78, 68), (96, 50), (78, 32));
                break;
            case WinterIcon.Check:
                Lines(10, (15, 50), (41, 24));
                Lines(10, (36, 24), (85, 76));
                break;
            case WinterIcon.CoinUshanka: CoinUshanka(); break;
        }
    }

    private void Gear()
    {
        // Ten teeth, 36 degrees apart. At turns a tooth's own coordinates, outwards and sideways,
        // to its direction: for i = 0 the corners are (77, 42), (95, 42), (95, 58) and (77, 58).
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            Poly(At(27, -8), At(45, -8), At(45, 8), At(27, 8));

            (float, float) At(float along, float aside) => (50 + along * cos - aside * sin, 50 + along * sin + aside * cos);
        }
        // Covers 19 to 34 from the middle. The teeth begin at 27, inside it, so no gap shows
        // between them and the rim.
        Ring(50, 50, 34, 19, 32);
    }

    private void Ushanka()
    {
        Box(25, 43, 50, 28);
        Circle(50, 69, 25);
        Circle(23, 39, 12, 16);
        Circle(77, 39, 12, 16);
        Poly((12, 38), (25, 55), (34, 43), (22, 18), (9, 20));
        Poly((66, 43), (75, 55), (88, 38), (91, 20), (78, 18));

        // A dark star on the front of the hat, drawn after it to lie on top. It takes the alpha of
        // Color so that it fades with the rest.
        ink = new(0.17f, 0.23f, 0.29f, Color.A);
        // Each line runs through (50, 64) to both sides, so three of them, 60 degrees apart, give
        // six rays of length 11.
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
            Line((50 - 11 * cos, 64 - 11 * sin), (50 + 11 * cos, 64 + 11 * sin), 3);
        }
        ink = Color;
    }

    private void CoinUshanka()
    {
        Poly((14, 48), (16, 69), (24, 80), (37, 85), (63, 85), (76, 80), (84, 69), (86, 48));
        // Overlaps the foot of the crown, which ends at y = 48, by 4 units, so the two join.
        Box(14, 40, 72, 12);
        Lines(19, (23, 50), (17, 24));
        Lines(19, (77, 50), (83, 24));
        Circle(17, 24, 9.5f, 14);
        Circle(83, 24, 9.5f, 14);

        ink = Color.Hex("ffd469");
        // Together with the two circles of radius 8 this is a bar with round ends: 16 high, from x
        // = 22 to 78.
        Box(30, 50, 40, 16);
        Circle(30, 58, 8, 14);
        Circle(70, 58, 8, 14);
        ink = Color;
    }

    private void Globe()
    {
        Ring(50, 50, 40, 37, 40);
        // The ends must fall within the rim, 37 to 40 from the middle. At y = 71, which is 21
        // above the middle, the rim lies 30.5 to 34 to the side, and the line ends at 32.
        Lines(3, (11, 50), (89, 50));
        Lines(3, (18, 71), (82, 71));
        Lines(3, (18, 29), (82, 29));
        // An ellipse 20 wide and 39 high from its middle, so its top and bottom also end in the
        // rim. Part 32 is a full turn and closes it.
        for (var i = 0; i < 32; i++) Line(Meridian(i), Meridian(i + 1), 3);

        static (float, float) Meridian(int part)
        {
            var (sin, cos) = MathF.SinCos(part * MathF.Tau / 32);
            return (50 + 20 * cos, 50 + 39 * sin);
        }
    }

    private void Landscape()
    {
        const int parts = 32;
        for (var i = 0; i < parts; i++)
        {
            // 100f keeps the fraction: part 1 starts at 3.125, where whole numbers would give 3.
            var from = 100f * i / parts;
            var to = 100f * (i + 1) / parts;
            // Ground with a wavy top between 6 and 14 high. Neighbouring pieces work out their
            // common edge by the same formula, so they meet without a step.
            Poly((from, 0), (to, 0), (to, 10 + 4 * MathF.Sin(0.06f * to)), (from, 10 + 4 * MathF.Sin(0.06f * from)));
        }
        Tree(5, 13, 58);
        Tree(12, 14, 37);
        Tree(91, 8, 40);
        Tree(96, 9, 62);
        Box(20, 15, 13, 23);
        // The roof starts 1 unit below the top of the wall at 38, and juts out 2 units on either
        // side.
        Poly((18, 37), (26.5f, 60), (35, 37));
        Box(29, 52, 1.8f, 10);

        // Smoke over the chimney, at half the opacity of the rest.
        ink = Color.Fade(0.5f);
        Line((30, 63), (32, 72), 1.1f);
        Line((32, 72), (30, 80), 0.8f);
        ink = Color;
        // Six posts from x = 36 to 49, getting shorter to the right: their tops fall from 29 to
        // 20. The two rails below slope the same way.
        for (var i = 0; i < 6; i++) Line((36 + 2.6f * i, 13), (36 + 2.6f * i, 29 - 1.8f * i), 0.65f);
        Line((35, 24), (51, 14), 0.7f);
        Line((35, 18), (51, 8), 0.7f);

        // Lit windows, drawn after the wall to lie on it. They are more opaque than the picture,
        // but at most fully: an alpha of 0.5 becomes 0.8, and 0.7 becomes 1.
        ink = new(0.91f, 0.76f, 0.47f, MathF.Min(1, Color.A * 1.6f));
        Box(24, 24, 2.3f, 8);
        Box(27, 24, 2.3f, 8);
        ink = Color;
    }

    private void Tree(float x, float y, float height)
    {
        Box(x - 0.35f, y, 0.7f, 0.8f * height);
        for (var i = 0; i < 5; i++)
        {
            // Five tiers, narrowing from 3.25 to 0.65 on each side. They start 0.15 of the height
            // apart but are 0.3 high, so each overlaps the next by half. The last tip ends at 1.05
            // of the height, a little above the nominal top.
            var half = 0.65f * (5 - i);
            var from = y + (0.15f + 0.15f * i) * height;
            Poly((x - half, from), (x, from + 0.3f * height), (x + half, from));
        }
    }

    private void Frost()
    {
        Line((0, 100), (23, 24), 0.65f);
        for (var i = 0; i < 7; i++)
        {
            // Steps along the line just drawn: x and y follow it from (0, 100) towards (23, 24).
            // As i stops at 6, its far end stays bare.
            var t = i / 7f;
            var x = 23 * t;
            var y = 100 - 76 * t;
            // The first twigs would end left of the box, at x = -8 for i = 0; the clamping in
            // LineArt holds them at the edge.
            Line((x, y), (x + 4 * t - 8, y - 22), 1);
            Line((x, y), (x + 10 - 3 * t, y), 1);
        }
        Line((100, 100), (76, 69), 0.65f);
        for (var i = 0; i < 6; i++)
        {
            var t = i / 6f;
            // The same for the right corner, along the line from (100, 100) to (76, 69), with six
            // steps.
            var x = 100 - 24 * t;
            var y = 100 - 31 * t;
            Line((x, y), (x - 8, y - 9), 1);
            Line((x, y), (x + 1, y - 13), 1);
        }
    }

    private void Ring(float x, float y, float outer, float inner, int count, float xScale = 1)
    {
        // Built of four-cornered pieces, because one fan of triangles could not leave the hole
        // open.
        for (var i = 0; i < count; i++) Poly(At(i, outer), At(i + 1, outer), At(i + 1, inner), At(i, inner));

        (float, float) At(int part, float radius)
        {
            // The remainder brings the last part back to angle 0, so the ring closes on exactly
            // the point where it began.
            var (sin, cos) = MathF.SinCos((part % count) * MathF.Tau / count);
            return (x + xScale * radius * cos, y + radius * sin);
        }
    }

    private void Outline(float x, float y, float width, float height)
    {
        // The strokes are centred on the given rectangle, so half their width lies outside:
        // Outline(10, 20, 80, 62) covers x from 8 to 92.
        Line((x, y), (x + width, y), 4);
        Line((x + width, y), (x + width, y + height), 4);
        Line((x + width, y + height), (x, y + height), 4);
        Line((x, y + height), (x, y), 4);
    }

    private void RoundedOutline(float x, float y, float width, float height, float radius, float thickness)
    {
        for (var corner = 0; corner < 4; corner++)
        {
            // Corners count from the upper right over the upper left, as the angles do, so corner
            // * 90 is where each arc starts. For (7, 20, 86, 60) with radius 17, corner 0 has its
            // middle at (76, 63). The radius must not exceed half the shorter side, or the
            // straight sides would run backwards.
            var middle = (corner is 0 or 3 ? x + width - radius : x + radius, corner < 2 ? y + height - radius : y + radius);
            // Ten strokes of 9 degrees make the quarter circle, which ends where the straight
            // sides begin.
            for (var i = 0; i < 10; i++) Line(At(middle, corner * 90 + i * 9), At(middle, corner * 90 + i * 9 + 9), thickness);
        }
        Line((x + radius, y), (x + width - radius, y), thickness);
        Line((x + radius, y + height), (x + width - radius, y + height), thickness);
        Line((x, y + radius), (x, y + height - radius), thickness);
        Line((x + width, y + radius), (x + width, y + height - radius), thickness);

        (float, float) At((float X, float Y) middle, float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return (middle.X + radius * cos, middle.Y + radius * sin);
        }
    }

    /// <summary>The strip between two curves.</summary>
    private void Band((float, float) a, (float, float) b, (float, float) c, (float, float) d,
        (float, float) e, (float, float) f, (float, float) g, (float, float) h)
    {
        // Both curves must run in the same direction, as points with equal shares are joined;
        // otherwise the strip would cross itself.
        const int parts = 12;
        for (var i = 1; i <= parts; i++)
        {
            // 1f makes this a division of fractions; with whole numbers each share below 1 would
            // be 0.
            var from = (i - 1f) / parts;
            var to = (float)i / parts;
            Poly(Curve(a, b, c, d, from), Curve(a, b, c, d, to), Curve(e, f, g, h, to), Curve(e, f, g, h, from));
        }
    }

    /// <summary>
    /// A cubic Bézier curve: it starts at a, ends at d, and is only pulled towards b and c. The
    /// four weights add up to 1 for every t; at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8.
    /// </summary>
    private static (float X, float Y) Curve((float X, float Y) a, (float X, float Y) b, (float X, float Y) c, (float X, float Y) d, float t)
    {
        var s = 1 - t;
        var one = s * s * s;
        var two = 3 * s * s * t;
        var three = 3 * s * t * t;
        var four = t * t * t;
        return (one * a.X + two * b.X + three * c.X + four * d.X, one * a.Y + two * b.Y + three * c.Y + four * d.Y);
    }
}
