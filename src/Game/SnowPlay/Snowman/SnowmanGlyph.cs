namespace Zumel.Snowman;

/// <summary>What a snow button does.</summary>
public enum SnowmanAction { None = -1, MakeBall, GrabBall, ReleaseBall, ThrowBall, StartSnowman, Confirm, Cancel, AddBall }

/// <summary>Its picture.</summary>
public class SnowmanGlyph : LineArt
{
    [Copied] public SnowmanAction Action { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        switch (Action)
        {
            case SnowmanAction.MakeBall:
                Circle(50, 40, 24);
                Plus(76, 76);
                break;
            case SnowmanAction.GrabBall:
                Circle(60, 40, 24);
                Arrow((10, 40), (30, 40));
                break;
            case SnowmanAction.ReleaseBall:
                Circle(60, 40, 24);
                Arrow((30, 40), (10, 40));
                break;
            case SnowmanAction.ThrowBall:
                Circle(34, 34, 20);
                Arrow((54, 54), (80, 80));
                break;
            case SnowmanAction.StartSnowman:
                Balls();
                break;
            case SnowmanAction.Confirm:
                Stroke((24, 49), (43, 30), 9);
                Stroke((43, 30), (78, 73), 9);
                break;
            case SnowmanAction.Cancel:
                Stroke((28, 28), (72, 72), 9);
                Stroke((28, 72), (72, 28), 9);
                break;
            case SnowmanAction.AddBall:
                Balls();
                Plus(82, 78);
                break;
        }
    }

    private void Balls()
    {
        Circle(46, 26, 20);
        Circle(46, 56, 15);
        Circle(46, 79, 11);
    }

    private void Plus(float x, float y)
    {
        Stroke((x - 11, y), (x + 11, y), 6);
        Stroke((x, y - 11), (x, y + 11), 6);
    }

    private void Arrow((float X, float Y) from, (float X, float Y) to)
    {
        var way = Vector2.Normalize(new(to.X - from.X, to.Y - from.Y)) * 12;
        Stroke(from, to, 6);
        Stroke(to, (to.X - way.X - way.Y, to.Y - way.Y + way.X), 6);
        Stroke(to, (to.X - way.X + way.Y, to.Y - way.Y - way.X), 6);
    }
}
