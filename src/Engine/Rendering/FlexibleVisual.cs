namespace Zumel.Engine;

/// <summary>A small mesh whose points and normals are rewritten in play, without garbage. It has no far versions.</summary>
public class FlexibleVisual : Visual
{
    private Mesh? mesh;
    private MeshPlan? plan;
    private MeshBuffers? buffers;
    private bool isSent;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            plan = null;
            Changed();
        }
    }

    /// <summary>After writing into the points and normals of the mesh.</summary>
    public void Changed()
    {
        mesh?.ComputeBounds();
        isSent = false;
        Reshape();
    }

    private protected override Bounds BoundsNow() => ToWorldBounds(mesh?.Bounds ?? default);

    internal override void Show(DrawList list)
    {
        if (mesh == null || mesh.Points.Length == 0) return;
        if (buffers?.Context != Graphics.Context)
        {
            buffers = new();
            plan = null;
        }
        if (plan == null) buffers.Take(plan = new(mesh, hasFarVersions: false));
        else if (!isSent)
        {
            var corners = plan.Corners[0];
            for (var i = 0; i < mesh.Points.Length; i++) corners[i].Place(mesh.Points[i], mesh.Normals[i]);
            buffers.Send(corners);
        }
        isSent = true;
        list.Add(this, buffers, Materials);
    }
}
