/*
 * Picks the picture for an achievement number and draws the pranks' pictures from plain
 * coordinates. DrawPicture() tries the four marks first, then looks up the catalog's text id, by
 * which DrawPicture(string) calls one drawing method. These methods drive the pen and its shapes,
 * which add triangles to the mesh in the order of the calls. They share one pen path and one pose:
 * a path begun with Move has to reach Stroke before a helper such as Curve begins another, and a
 * pose holds for all that is drawn until it is set again.
 */
namespace Zumel.Progression;

// Which picture belongs to which achievement, and the pictures of the pranks.
public sealed partial class AchievementSymbolGraphic
{
    /// <summary>
    /// A number that is neither a mark nor valid in the catalog draws nothing. Valid has to be
    /// asked before the look-up, because the number is used directly as an index into Entries.
    /// </summary>
    private void DrawPicture()
    {
        switch (achievementId)
        {
            case Padlock: DrawPadlock(); break;
            case Check: DrawCheck(); break;
            case CrossedEye: DrawCrossedEye(); break;
            case Bulb: DrawBulb(); break;
            default:
                if (AchievementCatalog.Valid(achievementId)) DrawPicture(AchievementCatalog.Entries[achievementId].id);
                break;
        }
    }

    /// <summary>
    /// Goes by the text id and not by the number, so entries can change places in the catalog and
    /// keep their pictures. An id without a case falls through silently and leaves the symbol
    /// empty.
    /// </summary>
    private void DrawPicture(string id)
    {
        switch (id)
        {
            case "snow_hit": Snowball(); break;
            case "water_splash": Bucket(); break;
            case "ice_slip": Boot(); break;
            case "bath_overheated": BathHouse(); break;
            case "frozen_toilet": FrozenSeat(); break;
            case "poop_hit": Pile(); break;
            case "spoiled_soup": SpoiledSoup(); break;
            case "rotten_soup": PickleSoup(); break;
            case "dog_attack": Dog(); break;
            case "tanks_deleted": DeletedGame(); break;
            case "pelduga_installed": InstalledGame(); break;
            case "heavy_hit": Cabbage(); break;
            case "snow_boulder_hit": Boulder(); break;
            case "jar_break": BrokenJar(); break;
            case "pickle_found": Pickle(); break;
            case "snowman_built": Snowman(); break;
            case "parrot_free": Parrot(); break;
            case "spell_received": Scroll(); break;
            case "snowman_alive": LivingSnowman(); break;
            case "prank_variety": SixRings(); break;
            case "all_pranks": Trophy(); break;
            case "ending_car": Car(); break;
            case "ending_gate": Gate(); break;
            case "ending_expelled": AngryFace(); break;
            case "ending_best": HappyFace(); break;
            case "santa_slap": Santa(); break;
            case "firework_ride": Rocket(); break;
            case "firework_miss": Salute(); break;
            case "snow_cleaner": Shovel(); break;
            case "snow_sniper": Crosshair(); break;
        }
    }

    private void Snowball()
    {
        Circle(50, 48, 25, 5);
        Dot(57, 57, 3.5f);
        Dot(45, 40, 2.5f);
        // The lines end at x = 17, or 19 with their round ends, which keeps them clear of the
        // ball, whose outer edge begins at 50 - 27.5 = 22.5.
        Line(5, 56, 17, 56, 4);
        Line(9, 41, 17, 41, 4);
    }

    private void Bucket()
    {
        // Tips the bucket 35 degrees clockwise. Its rim corner (68, 66) lies (18, 16) from the
        // middle, turns to about (23.9, 2.8) and, moved by (-6, 5), lands near (68, 58), where the
        // water below begins.
        DrawingPose(-35, -6, 5);
        Curve(3, (27, 58), (22, 96), (72, 96), (67, 58));
        Dot(27, 58, 3.5f);
        Dot(67, 58, 3.5f);
        Ellipse(47, 66, 21, 6, 4);
        // The wall begins and ends at x = 26 and 68, the two ends of the rim's ellipse (47 - 21
        // and 47 + 21), so the path can stay open at the top.
        Move(26, 66);
        To(32, 28);
        C(38, 21, 56, 21, 62, 28);
        To(68, 66);
        Stroke(4.5f);
        Line(37, 52, 39, 35, 3);

        // Back to the upright grid. Without this the water, the drops and the ground would tip
        // along with the bucket.
        DrawingPose(0, 0, 0);
        Curve(4, (70, 56), (82, 54), (87, 44), (88, 28));
        Curve(3, (69, 48), (75, 45), (78, 38), (78, 29));
        Drop(68, 24, 6, 1);
        Drop(83, 18, 5, 0);
        Drop(95, 20, 4, -1);
        Line(60, 8, 94, 8, 4);
    }

    private void Boot()
    {
        Move(36, 88);
        To(60, 91);
        To(64, 62);
        C(76, 62, 90, 58, 92, 43);
        To(40, 30);
        // The last point (40, 30) is not the first, so the flag is needed to draw the side back to
        // (36, 88).
        Stroke(5, closed: true);
        Line(40, 39, 89, 51, 3);
        Line(52, 78, 61, 79, 3);
        Line(53, 68, 62, 69, 3);
        Curve(4, (25, 70), (19, 62), (20, 48), (27, 39));
        Curve(4, (12, 65), (8, 58), (9, 50), (13, 44));
        Lines(4, (10, 15), (32, 19), (42, 10), (56, 20), (68, 12), (92, 18));
    }

    private void BathHouse()
    {
        Lines(5, (9, 47), (50, 72), (91, 47));
        Lines(4.5f, (18, 51), (18, 9), (82, 9), (82, 51));
        Move(36, 9);
        To(36, 35);
        // Both lean points are at y = 54, but the curve rises only three quarters of the way to
        // them: the arch tops out at 35 + 0.75 * 19 = 49.25.
        C(36, 54, 64, 54, 64, 35);
        To(64, 9);
        Stroke(3.5f);
        Drop(50, 24, 12, 3);
        // Two short lines on each wall, mirrored about x = 50: 24 to 30 on the left, 70 to 76 on
        // the right.
        foreach (var y in (ReadOnlySpan<float>)[22, 35])
        {
            Line(24, y, 30, y, 3);
            Line(70, y, 76, y, 3);
        }
        Curve(4, (27, 70), (16, 80), (37, 84), (26, 94));
        Curve(4, (73, 70), (62, 80), (83, 84), (72, 94));
    }

    private void FrozenSeat()
    {
        Move(24, 70);
        To(56, 70);
        C(78, 48, 70, 16, 40, 16);
        C(10, 16, 2, 48, 24, 70);
        // Needs no closed flag, since the last curve ends on the first point (24, 70) and Stroke
        // closes such a path by itself.
        Stroke(5);
        Curve(3, (14, 23), (26, 3), (54, 3), (66, 23));
        Ellipse(40, 42, 13, 16, 4);
        Line(19, 40, 21, 49, 2);
        Line(61, 40, 59, 49, 2);
        // The three lines share the middle (79, 79), for example (65 + 93) / 2 and (71 + 87) / 2,
        // and so make a star of six arms.
        Line(79, 63, 79, 95, 4);
        Line(65, 71, 93, 87, 4);
        Line(65, 87, 93, 71, 4);
    }

    private void Pile()
    {
        Move(24, 14);
        C(5, 14, 6, 38, 23, 38);
        C(15, 48, 22, 60, 35, 59);
        C(31, 74, 54, 72, 50, 90);
        C(66, 84, 72, 68, 66, 59);
        C(79, 59, 85, 47, 77, 38);
        C(94, 38, 95, 14, 76, 14);
        // Closing adds the straight foot from (76, 14) back to (24, 14).
        Stroke(5, closed: true);
        Curve(4, (35, 59), (42, 56), (50, 56), (56, 58));
        Curve(4, (23, 38), (36, 34), (52, 34), (66, 38));
        Curve(2.5f, (26, 24), (34, 22), (42, 22), (48, 22));
    }

    /// <summary>
    /// The part that both soups share; they draw their own contents above the rim. The wall starts
    /// and ends at x = 20 and 80, the ends of the rim's ellipse, and the handles are mirrored about
    /// x = 50.
    /// </summary>
    private void Pot()
    {
        Ellipse(50, 45, 30, 6, 4);
        Move(20, 45);
        To(22, 18);
        C(26, 6, 74, 6, 78, 18);
        To(80, 45);
        Stroke(4.5f);
        Curve(4, (20, 38), (5, 42), (5, 25), (21, 27));
        Curve(4, (80, 38), (95, 42), (95, 25), (79, 27));
        Curve(3, (18, 59), (10, 66), (25, 70), (17, 78));
        Drop(85, 60, 6, 1);
    }

    private void SpoiledSoup()
    {
        Pot();
        Move(38, 60);
        C(26, 60, 28, 75, 39, 74);
        C(36, 86, 52, 84, 50, 95);
        C(62, 92, 66, 81, 62, 74);
        C(73, 74, 74, 60, 62, 60);
        // Closing draws the flat underside at y = 60, from x = 62 back to 38, just above the pot's
        // rim.
        Stroke(4, closed: true);
        Line(39, 74, 55, 73, 3);
    }

    private void PickleSoup()
    {
        Pot();
        Move(36, 58);
        C(54, 57, 76, 70, 80, 85);
        C(82, 96, 69, 98, 64, 90);
        C(58, 81, 48, 76, 36, 75);
        C(25, 74, 25, 59, 36, 58);
        // Closes by itself, as the path comes back to (36, 58).
        Stroke(4);
        Dot(40, 67, 2.6f);
        Dot(55, 72, 2.6f);
        Dot(68, 82, 2.6f);
    }

    /// <summary>
    /// The head is mirrored about x = 50, so a point moved on one side needs its partner moved too:
    /// 17 goes with 83, 11 with 89.
    /// </summary>
    private void Dog()
    {
        Move(37, 73);
        To(17, 91);
        C(11, 80, 13, 66, 19, 57);
        C(10, 30, 30, 10, 50, 10);
        C(70, 10, 90, 30, 81, 57);
        C(87, 66, 89, 80, 83, 91);
        To(63, 73);
        C(55, 76, 45, 76, 37, 73);
        Stroke(4.5f);
        Line(22, 78, 27, 68, 3);
        Line(78, 78, 73, 68, 3);
        Curve(4, (30, 53), (32, 60), (39, 60), (41, 53));
        Curve(4, (59, 53), (61, 60), (68, 60), (70, 53));
        Curve(2.5f, (33, 36), (38, 51), (62, 51), (67, 36));
        Poly((42, 41), (58, 41), (50, 31));
        // Both halves of the mouth start at (50, 33), inside the filled nose, which leaves no gap
        // between them.
        Curve(3, (50, 33), (50, 21), (40, 21), (37, 27));
        Curve(3, (50, 33), (50, 21), (60, 21), (63, 27));
    }

    /// <summary>
    /// The screen spans 17 to 83 and 32 to 84, so its middle is (50, 58). The keyboard is left open
    /// at the top, where the screen's lower side closes it.
    /// </summary>
    private void Laptop()
    {
        Box(17, 32, 66, 52);
        Lines(4, (18, 32), (7, 16), (93, 16), (82, 32));
    }

    private void DeletedGame()
    {
        Laptop();
        // The two lines cross at (50, 58), the middle of the screen.
        Line(37, 45, 63, 71, 6);
        Line(37, 71, 63, 45, 6);
    }

    private void InstalledGame()
    {
        Laptop();
        Line(50, 74, 50, 54, 6);
        // The head's upper side is at y = 58 while the shaft runs down to 54, so the two overlap
        // and no seam shows.
        Poly((35, 58), (50, 39), (65, 58));
    }

    private void Cabbage()
    {
        Move(50, 12);
        C(18, 12, 4, 40, 12, 63);
        C(15, 66, 19, 67, 23, 66);
        C(28, 95, 72, 95, 77, 66);
        C(81, 67, 85, 66, 88, 63);
        C(96, 40, 82, 12, 50, 12);
        Stroke(5);
        Curve(4, (23, 66), (44, 62), (58, 40), (50, 12));
        // Ends at (48, 48) on the leaf drawn before it, whose halfway point is about (47.4, 48).
        // Bending either curve alone would pull them apart.
        Curve(4, (77, 66), (64, 64), (54, 57), (48, 48));
        Curve(3, (43, 86), (54, 80), (59, 72), (60, 61));
        Line(22, 48, 40, 24, 3);
        Line(33, 33, 36, 48, 2.5f);
        Line(78, 48, 61, 24, 3);
        Line(67, 33, 65, 46, 2.5f);
    }

    private void Boulder()
    {
        Circle(55, 45, 29, 6);
        Circle(64, 55, 7, 3.5f);
        Line(9, 68, 24, 68, 5);
        Line(3, 46, 16, 46, 5);
        Line(10, 24, 23, 24, 5);
    }

    private void BrokenJar()
    {
        Ellipse(42, 85, 18, 5, 4);
        Line(27, 74, 57, 74, 3);
        Move(27, 81);
        To(27, 74);
        C(19, 70, 16, 66, 16, 58);
        To(16, 18);
        C(16, 12, 19, 10, 24, 10);
        To(58, 10);
        C(65, 10, 67, 14, 67, 24);
        Stroke(4.5f);
        Curve(4.5f, (57, 81), (55, 70), (66, 72), (67, 61));
        // The jagged side of the jar. It starts at (67, 61), where the neck ends, and stops at
        // (67, 24), where the body ends, so three separate strokes read as one outline.
        Lines(4, (67, 61), (50, 54), (56, 45), (38, 38), (55, 32), (67, 24));
        Poly((74, 50), (92, 60), (88, 42));
        Poly((76, 33), (93, 27), (79, 17));
        Line(78, 68, 84, 75, 3);
        Dot(69, 42, 2.5f);
        Drop(90, 9, 5, 0);
    }

    private void Pickle()
    {
        Move(22, 11);
        C(54, 9, 84, 36, 86, 66);
        C(87, 86, 62, 88, 58, 70);
        C(54, 52, 42, 41, 23, 39);
        C(5, 37, 5, 12, 22, 11);
        Stroke(5);
        Curve(4, (74, 82), (73, 92), (82, 96), (88, 91));
        Curve(2.5f, (46, 37), (54, 42), (60, 49), (63, 56));
        // Each wart is a line of 2 by 2 units and 4 wide, long enough not to be turned into a
        // round dot.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(20, 26), (33, 20), (35, 30), (50, 26), (65, 40), (72, 62)])
            Line(x, y, x + 2, y + 2, 4);
    }

    private void SixRings()
    {
        // The remainder gives the column and the whole division the row: i = 4 gives column 1 and
        // row 1, so the middle is (50, 64).
        for (var i = 0; i < 6; i++) Circle(26 + 24 * (i % 3), 34 + 30 * (i / 3), 7, 4);
    }

    private void Rocket()
    {
        // Leans the whole rocket 28 degrees to the right. The pose is not put back here, because
        // Draw resets it before each picture.
        DrawingPose(-28, 0, 0);
        Move(38, 37);
        To(38, 69);
        C(38, 79, 44, 87, 50, 92);
        C(56, 87, 62, 79, 62, 69);
        To(62, 37);
        Stroke(3.5f, closed: true);
        Line(39, 67, 61, 67, 3);
        Line(39, 40, 61, 40, 3);
        // One fin is written once and mirrored about x = 50 by the sign: its tip is at x = 25 for
        // -1 and at 75 for 1.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            Move(50 + 12 * side, 49);
            C(50 + 22 * side, 44, 50 + 25 * side, 35, 50 + 25 * side, 27);
            To(50 + 12 * side, 34);
            Stroke(3.4f);
        }
        Move(43, 30);
        C(39, 19, 45, 13, 50, 7);
        C(55, 13, 61, 19, 57, 30);
        Stroke(3.5f);
    }

    private void Salute()
    {
        for (var i = 0; i < 8; i++)
        {
            // SinCos gives the sine first, so x is the sine: ray 0 points straight up and the rest
            // follow clockwise. Ray 2 runs from (66, 66) to (81, 66), with its dot at (87, 66).
            var (x, y) = MathF.SinCos(i * MathF.Tau / 8);
            Line(52 + 14 * x, 66 + 14 * y, 52 + 29 * x, 66 + 29 * y, 4);
            Dot(52 + 35 * x, 66 + 35 * y, 2.5f);
        }
        Curve(3.5f, (28, 4), (35, 10), (40, 18), (42, 27));
        Curve(3.5f, (72, 4), (66, 10), (63, 17), (62, 24));
    }

    private void Crosshair()
    {
        Circle(50, 50, 31, 4);
        Circle(50, 50, 12, 3);
        Dot(50, 50, 4);
        // Each arm crosses the outer ring, here at y = 19, and stops at 29, or 31 with its round
        // end, short of the inner ring's edge at 36.5.
        Line(50, 7, 50, 29, 4);
        Line(50, 71, 50, 93, 4);
        Line(7, 50, 29, 50, 4);
        Line(71, 50, 93, 50, 4);
    }
}
