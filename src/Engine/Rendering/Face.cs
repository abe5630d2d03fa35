namespace Zumel.Engine;

/// <summary>The points of one figure whose shapes are mixed in. Only what a shape moves is stored and worked on.</summary>
internal sealed class Face
{
    private readonly Mesh mesh;
    private readonly int[][] moved;             // by shape: the points it moves
    private readonly Vector3[] normals;
    private MeshBuffers? buffers;
    private bool isStale, isSent;

    public readonly float[] Weights;
    private readonly Vector3[] points;

    public Face(Mesh mesh)
    {
        (this.mesh, Weights) = (mesh, new float[mesh.Morphs.Length]);
        (points, normals) = ([.. mesh.Points], [.. mesh.Normals]);
        moved = new int[mesh.Morphs.Length][];
        for (var i = 0; i < moved.Length; i++)
        {
            var morph = mesh.Morphs[i];
            moved[i] = [.. Enumerable.Range(0, points.Length).Where(p => morph.Points[p] != default || morph.Normals.Length > p && morph.Normals[p] != default)];
        }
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
    }

    private void Mix()
    {
        if (!isStale) return;
        (isStale, isSent) = (false, false);
        foreach (var places in moved)
            foreach (var p in places) (points[p], normals[p]) = (mesh.Points[p], mesh.Normals[p]);
        for (var shape = 0; shape < moved.Length; shape++)
        {
            var (share, morph) = (Weights[shape] / 100, mesh.Morphs[shape]);
            if (share == 0) continue;
            foreach (var p in moved[shape])
            {
                points[p] += morph.Points[p] * share;
                if (morph.Normals.Length > p) normals[p] += morph.Normals[p] * share;
            }
        }
    }

    public MeshBuffers Buffers()
    {
        Mix();
        if (buffers == null || buffers.Context != Graphics.Context || buffers.Version != mesh.Version) (buffers, isSent) = (new(mesh, isCoarsened: false), false);
        if (!isSent) buffers.Fill(mesh, points, normals);
        isSent = true;
        return buffers;
    }
}
