namespace Zumel.Interface;

/// <summary>What the father is busy with, as a sign; or that he is after the boy.</summary>
public class DadWishIcon : LineArt
{
    [Copied] public DadActivityKind activity { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public bool isAlert { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        if (isAlert)
        {
            Stroke((50, 88), (50, 42), 15);
            Circle(50, 17, 9);
            return;
        }
        switch (activity)
        {
            case DadActivityKind.Television:
                Frame(12, 22, 76, 50, 6);
                Lines(5, (50, 74), (34, 92));
                Lines(5, (50, 74), (66, 92));
                Poly((42, 35), (62, 47), (42, 59));
                break;
            case DadActivityKind.LaptopTanks:
                Frame(13, 32, 74, 53, 4.5f);
                Poly((6, 17), (94, 17), (86, 27), (14, 27));
                Stroke((30, 44), (68, 44), 11);     // the tank on its screen: tracks, hull, turret and gun
                Poly((23, 52.5f), (75, 52.5f), (67, 60), (31, 60));
                Poly((38, 60), (57, 60), (53, 73), (42, 73));
                Stroke((54, 68), (78, 73), 5);
                break;
            case DadActivityKind.Borscht:
                Poly((18, 48), (82, 48), (72, 20), (28, 20));
                Stroke((12, 50), (88, 50), 6);
                foreach (var x in (ReadOnlySpan<int>)[38, 60]) Steam(x);
                break;
            case DadActivityKind.Shashlik:
                Stroke((16, 14), (86, 86), 5);
                foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(35, 33), (51, 50), (67, 67)])
                    Poly((x - 14, y), (x, y - 14), (x + 14, y), (x, y + 14));
                break;
            case DadActivityKind.GarageRepair:
                Stroke((28, 28), (66, 66), 13);
                Stroke((62, 68), (64, 86), 9);
                Stroke((68, 62), (86, 64), 9);
                Circle(28, 28, 12);
                break;
            case DadActivityKind.Bath:          // a whisk of birch twigs
                Stroke((50, 8), (50, 40), 9);
                foreach (var leaf in (ReadOnlySpan<(float X, float Y)>)[(19, 55), (31, 76), (50, 85), (69, 76), (81, 55)])
                {
                    Stroke((50, 34), leaf, 4);
                    Stroke((Maths.Lerp(50, leaf.X, 0.72f), Maths.Lerp(34, leaf.Y, 0.72f)), leaf, 14);
                }
                break;
            case DadActivityKind.Toilet:
                Lines(6, (24, 12), (24, 62), (50, 88), (76, 62), (76, 12), (24, 12));
                Poly((50, 36), (36, 50), (37, 59), (44, 62), (50, 57), (56, 62), (63, 59), (64, 50));
                break;
        }
    }

    private void Steam(float x)
    {
        Stroke((x, 56), (x - 5, 66), 4.5f);
        Stroke((x - 5, 66), (x + 2, 77), 4.5f);
        Stroke((x + 2, 77), (x, 88), 4.5f);
    }

    private void Frame(float x, float y, float width, float height, float thickness) =>
        Lines(thickness, (x, y), (x + width, y), (x + width, y + height), (x, y + height), (x, y - thickness / 2));
}
