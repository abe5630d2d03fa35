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
                Stroke((11, 11), (90, 90), 4.5f);
                foreach (var along in (ReadOnlySpan<float>)[32, 51, 70])
                    Poly((along - 16, along + 4), (along - 4, along + 16), (along + 16, along - 4), (along + 4, along - 16));
                break;
            case DadActivityKind.GarageRepair:      // a spanner: a ring at one end, jaws at the other
                Arc(25, 25, 11, 8, 16);
                Stroke((35, 35), (60, 60), 11);
                Arc(70, 70, 15, 11, 14, start: 95, sweep: 260);
                break;
            case DadActivityKind.Bath:              // hot water, from which steam rises high
                Arc(50, 50, 39, 8, 20, start: 172, sweep: 196);
                foreach (var (x, top) in (ReadOnlySpan<(float, float)>)[(32, 76), (51, 90), (70, 76)])
                {
                    Stroke((x, 32), (x - 4, 44), 7);
                    Stroke((x - 4, 44), (x + 3, top - 15), 7);
                    Stroke((x + 3, top - 15), (x - 1, top), 7);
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
