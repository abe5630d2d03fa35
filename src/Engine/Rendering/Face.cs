namespace Zumel.Engine;

/// <summary>The points of one figure whose shapes are mixed in. Only what a shape moves is worked on.</summary>
internal sealed class Face
{
    private readonly Mesh mesh;
    private readonly int[]?[] moved;            // by shape: the points it moves, once it has been mixed in
    private int[] everMoved = [];
    private readonly Vector3[] points;
    private readonly Vector3[] normals;
    private MeshPlan? plan;
    private MeshBuffers? buffers;
    private bool isStale;
    private bool isSent;

    public readonly float[] Weights;

    public Face(Mesh mesh)
    {
        this.mesh = mesh;
        Weights = new float[mesh.Morphs.Length];
        points = [.. mesh.Points];
        normals = [.. mesh.Normals];
        moved = new int[]?[mesh.Morphs.Length];
    }

    private static int[] MovedBy(Vector3[] points, Vector3[] normals)
    {
        List<int> places = [];
        for (var p = 0; p < points.Length; p++)
            if (points[p] != default || p < normals.Length && normals[p] != default) places.Add(p);
        return [.. places];
    }

    public Vector3[] Points
    {
        get { Mix(); return points; }
    }

    public void Set(int shape, float weight)
    {
        if (Weights[shape] == weight) return;
        Weights[shape] = weight;
        isStale = true;
        if (moved[shape] != null) return;
        var (_, itsPoints, itsNormals) = mesh.Morphs[shape];
        moved[shape] = MovedBy(itsPoints, itsNormals);
        everMoved = [.. everMoved.Union(moved[shape]!)];
    }

    private void Mix()
    {
        if (!isStale) return;
        isStale = false;
        isSent = false;
        foreach (var p in everMoved)
        {
            points[p] = mesh.Points[p];
            normals[p] = mesh.Normals[p];
        }
        for (var shape = 0; shape < moved.Length; shape++)
        {
            var share = Weights[shape] / 100;
            var morph = mesh.Morphs[shape];
            if (share == 0) continue;
            foreach (var p in moved[shape]!)
            {
                points[p] += morph.Points[p] * share;
                if (morph.Normals.Length > p) normals[p] += morph.Normals[p] * share;
            }
        }
    }

    public MeshBuffers Buffers()
    {
        Mix();
        if (buffers?.Context != Graphics.Context)
        {
            buffers = new();
            plan = null;
        }
        if (plan?.Version != mesh.Version)
        {
            buffers.Take(plan = new(mesh, hasFarVersions: false));
            isSent = false;
        }
        if (isSent) return buffers;

        foreach (var p in everMoved) plan.Corners[0][p].Place(points[p], normals[p]);
        buffers.Send(plan.Corners[0]);
        isSent = true;
        return buffers;
    }
}
