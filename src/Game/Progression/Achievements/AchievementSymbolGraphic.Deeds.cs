namespace Zumel.Progression;

// The pictures of quests and endings, and the four marks.
public sealed partial class AchievementSymbolGraphic
{
    private void Snowman()
    {
        Ellipse(50, 31, 24, 23, 4.5f);
        Ellipse(50, 74, 18, 17, 4.5f);
        Line(35, 55, 65, 55, 6);
        Line(61, 54, 63, 40, 6);
        Poly((50, 76), (50, 69), (76, 70));
        Dot(43, 79, 2.6f);
        Dot(55, 80, 2.6f);
        Curve(2, (42, 68), (44, 64), (49, 63), (53, 65));
        Dot(48, 36, 3);
        Dot(48, 23, 3);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            Line(50 + 24 * side, 37, 50 + 44 * side, 42, 3.5f);
            Line(50 + 35 * side, 40, 50 + 39 * side, 49, 3);
        }
    }

    private void Parrot()
    {
        Move(71, 81);
        C(66, 98, 42, 96, 41, 76);
        C(40, 64, 26, 56, 27, 32);
        C(56, 22, 74, 42, 68, 66);
        Stroke(4.5f);
        Curve(3.5f, (50, 64), (64, 54), (50, 37), (29, 36));
        Curve(2.5f, (45, 55), (46, 49), (42, 45), (37, 44));
        Dot(57, 79, 3.5f);
        Move(70, 84);
        C(86, 85, 91, 70, 83, 60);
        C(81, 66, 75, 68, 66, 66);
        Fill();
        Lines(3.5f, (27, 34), (11, 12), (23, 17), (23, 5), (40, 29));
        Line(55, 31, 58, 17, 3.5f);
        Line(49, 16, 58, 17, 3.5f);
        Line(58, 17, 71, 16, 3.5f);
    }

    private void Scroll()
    {
        Box(19, 75, 60, 14);
        Box(13, 11, 60, 14);
        Line(25, 74, 20, 26, 4);
        Line(72, 74, 67, 26, 4);
        Line(35, 62, 61, 62, 3.5f);
        Line(34, 50, 60, 50, 3.5f);
        Line(33, 38, 49, 38, 3.5f);
        Glint(86, 48, 13);
    }

    private void LivingSnowman()
    {
        Move(36, 69);
        C(29, 58, 33, 48, 40, 45);
        C(18, 36, 24, 6, 50, 6);
        Stroke(4.5f);
        Move(64, 69);
        C(71, 58, 67, 48, 60, 45);
        C(82, 36, 76, 6, 50, 6);
        Stroke(4.5f);
        Line(29, 71, 71, 71, 5);
        Poly((35, 72), (65, 72), (61, 94), (39, 94));
        Dot(43, 60, 3);
        Dot(57, 60, 3);
        Dot(50, 33, 3);
        Dot(50, 20, 3);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            Lines(4.5f, (50 + 21 * side, 35), (50 + 36 * side, 48), (50 + 37 * side, 74));
            Line(50 + 37 * side, 61, 50 + 46 * side, 68, 3.5f);
        }
    }

    private void Trophy()
    {
        Move(28, 88);
        C(26, 56, 36, 41, 50, 41);
        C(64, 41, 74, 56, 72, 88);
        Stroke(5, closed: true);
        Curve(4, (27, 79), (4, 86), (7, 54), (32, 54));
        Curve(4, (73, 79), (96, 86), (93, 54), (68, 54));
        Line(50, 40, 50, 24, 6);
        Box(31, 11, 38, 12);
        Glint(50, 67, 13);
    }

    private void Car()
    {
        Lines(5, (13, 30), (13, 47), (23, 57), (31, 79), (69, 79), (77, 57), (87, 47), (87, 30), (13, 30));
        Line(23, 57, 77, 57, 5);
        Dot(28, 43, 5);
        Dot(72, 43, 5);
        Line(22, 28, 22, 17, 10);
        Line(78, 28, 78, 17, 10);
    }

    private void Gate()
    {
        Line(14, 9, 14, 91, 6);
        Line(86, 9, 86, 91, 6);
        Lines(4.5f, (26, 17), (26, 74), (50, 85), (74, 74), (74, 17), (26, 17));
        Line(27, 19, 72, 73, 4);
        Dot(64, 42, 4);
    }

    private void FaceInHat()
    {
        Curve(4.5f, (22, 76), (28, 98), (72, 98), (78, 76));
        Box(17, 63, 66, 13);
        Curve(4.5f, (24, 62), (16, -8), (84, -8), (76, 62));
        Curve(4.5f, (17, 67), (2, 50), (4, 10), (25, 31));
        Curve(4.5f, (83, 67), (98, 50), (96, 10), (75, 31));
    }

    private void AngryFace()
    {
        FaceInHat();
        Line(32, 56, 45, 49, 5);
        Line(68, 56, 55, 49, 5);
        Dot(38, 43, 3.5f);
        Dot(62, 43, 3.5f);
        Curve(5, (39, 23), (43, 34), (57, 34), (61, 23));
    }

    private void HappyFace()
    {
        FaceInHat();
        Curve(4, (32, 47), (34, 55), (42, 55), (44, 47));
        Curve(4, (56, 47), (58, 55), (66, 55), (68, 47));
        Move(34, 37);
        C(37, 14, 63, 14, 66, 37);
        Fill();
    }

    private void Santa()
    {
        Box(22, 59, 54, 11);
        Move(26, 71);
        C(32, 98, 68, 102, 84, 80);
        Stroke(4.5f);
        Curve(4, (72, 71), (70, 78), (66, 82), (78, 78));
        Circle(87, 73, 6, 4);
        Move(25, 58);
        C(16, 34, 34, 20, 49, 5);
        C(64, 20, 82, 34, 73, 58);
        Stroke(4.5f);
        Dot(40, 50, 3);
        Dot(58, 50, 3);
        Curve(5, (49, 41), (45, 33), (37, 32), (32, 38));
        Curve(5, (49, 41), (53, 33), (61, 32), (66, 38));
        Glint(14, 16, 11);
    }

    private void Shovel()
    {
        Box(25, 15, 50, 25);
        foreach (var x in (ReadOnlySpan<float>)[38, 50, 62]) Line(x, 22, x, 32, 3);
        Line(50, 41, 50, 74, 5);
        Lines(4, (50, 73), (38, 89), (62, 89), (50, 73));
    }

    private void DrawPadlock()
    {
        ReadOnlySpan<(float X, float Y)> shackle = [(35, 58), (35, 72), (43, 82), (57, 82), (65, 72), (65, 58)];
        Box(27, 20, 46, 37);
        for (var i = 1; i < shackle.Length; i++) Line(shackle[i - 1].X, shackle[i - 1].Y, shackle[i].X, shackle[i].Y, 4);
        Dot(50, 42, 5.5f);
        Line(50, 40, 50, 32, 2.5f);
    }

    private void DrawCheck()
    {
        Line(22, 49, 43, 29, 6);
        Line(43, 29, 80, 75, 6);
    }

    private void DrawCrossedEye()
    {
        const int steps = 20;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            Move(15, 50);
            for (var i = 1; i <= steps; i++) To(15 + 70f * i / steps, 50 + 24 * side * MathF.Sin(MathF.PI * i / steps));
            Stroke(4);
        }
        Circle(50, 50, 10, 4);
        Line(20, 80, 80, 20, 5);
    }

    private void DrawBulb()
    {
        Move(39, 34);
        C(38, 46, 25, 50, 25, 65);
        C(25, 97, 75, 97, 75, 65);
        C(75, 50, 62, 46, 61, 34);
        Stroke(6, closed: true);
        Line(39, 23, 61, 23, 5);
        Line(44, 13, 56, 13, 5);
    }
}
