namespace Zumel.Engine;

/// <summary>A ribbon through points that always faces the eye: ropes, paths of flight, tracks.</summary>
public class LineVisual : Visual
{
    private static readonly Material plain = new("unlit") { Name = "Line", Blend = Blend.Transparent };

    [Copied] public Vector3[] Points { get; set; } = [];
    [Copied] public int Count { get; set; }
    [Copied] public float StartWidth { get; set; } = 0.1f;
    [Copied] public float EndWidth { get; set; } = 0.1f;

    /// <summary>Over the length 0..1, in place of the two widths.</summary>
    [Copied] public Curve? Width { get; set; }
    [Copied] public Color StartColor { get; set; } = Color.White;
    [Copied] public Color EndColor { get; set; } = Color.White;
    [Copied] public bool InWorld { get; set; } = true;

    /// <summary>So many metres of the line have the whole picture, then it begins again; 0 lays it over the whole line once.</summary>
    [Copied] public float TileLength { get; set; }

    /// <summary>After writing into the points.</summary>
    public void Changed() => Reshape();

    private int Last => Math.Min(Count, Points.Length) - 1;
    private Vector3 At(int index) => InWorld ? Points[index] : Object.PointToWorld(Points[index]);

    private protected override bool IsAlive => true;

    private protected override Bounds BoundsNow()
    {
        StandStill();
        if (Last < 0) return new(Object.Position, default);
        var bounds = new Bounds(At(0), default);
        for (var i = 1; i <= Last; i++) bounds.Include(At(i));
        return new(bounds.Center, bounds.Size + new Vector3(MathF.Max(StartWidth, EndWidth)));
    }

    internal override void Show(DrawList list)
    {
        if (Last < 1 || list.IsDepth) return;
        var quads = Quads.Begin();
        var length = 0f;
        for (var i = 0; i < Last; i++) length += Vector3.Distance(At(i), At(i + 1));
        var run = 0f;
        var before = Side(0, 0, list.Eye);
        for (var i = 0; i < Last; i++)
        {
            var from = At(i);
            var to = At(i + 1);
            var start = run;
            run += Vector3.Distance(from, to);
            var begin = start / MathF.Max(length, 1e-6f);
            var end = run / MathF.Max(length, 1e-6f);
            var after = Side(i + 1, end, list.Eye);
            var stretch = TileLength > 0 ? length / TileLength : 1;
            Quads.Add(from - before, to - after, from + before, to + after, begin * stretch, end * stretch,
                Color.Lerp(StartColor, EndColor, begin), Color.Lerp(StartColor, EndColor, end));
            before = after;
        }
        list.Add(this, Quads.Buffers, Quads.End(quads), Materials.Length > 0 ? Materials[0] : plain);
    }

    /// <summary>Half the width, across the line and the view.</summary>
    private Vector3 Side(int index, float share, Vector3 eye)
    {
        var along = At(Math.Min(index + 1, Last)) - At(Math.Max(index - 1, 0));
        var width = Width?.At(share) ?? StartWidth + (EndWidth - StartWidth) * share;
        return Vector3.Cross(along, eye - At(index)).Normalized * (width / 2);
    }
}
