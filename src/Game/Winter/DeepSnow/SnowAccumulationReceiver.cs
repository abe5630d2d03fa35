namespace DynamicSnowSystem;

/// <summary>Lets snow settle on those faces of its mesh that are level enough. The snow is a second mesh above them.</summary>
public class SnowAccumulationReceiver : Component
{
    /// <summary>In the space of the object; the slope is in degrees, and in the world.</summary>
    private readonly record struct SnowFace(Vector3 A, Vector3 B, Vector3 C, Vector3 LocalNormal, float AccumulationWeight, float SlopeAngle);

    private const string OverlayName = "__RuntimeSnowOverlay";
    private static readonly Color thin = new(0.72f, 0.84f, 0.92f);

    public Material? snowMaterial;
    public float initialCoverage;               // 0 to 1
    public float maxDepth = 0.12f;              // m
    public float fullAccumulationAngle = 18;    // degrees
    public float maxAccumulationAngle = 68;     // degrees
    public float slideOffRate = 0.35f;
    public float surfaceOffset = 0.006f;        // m
    public float visibleDepth = 0.01f;          // 0 to 1

    private readonly List<SnowFace> snowFaces = [];
    private float[] faceDepths = [];            // 0 to 1
    private Mesh? sourceMesh;
    private Mesh? overlayMesh;
    private MeshVisual? overlayRenderer;
    private bool initialized;

    public Signal<(SnowAccumulationReceiver Receiver, float Coverage)> SnowCoverageChanged { get; } = new();

    protected override void Enabled() => BuildReceiver();

    public void SetSnowMaterial(Material? material)
    {
        snowMaterial = material;
        overlayRenderer.IfAlive?.Materials = material == null ? [] : [material];
    }

    /// <summary>Begins anew from the initial coverage, with the slopes as they are now.</summary>
    public void BuildReceiver()
    {
        maxDepth = MathF.Max(maxDepth, 0.001f);
        maxAccumulationAngle = MathF.Max(maxAccumulationAngle, fullAccumulationAngle + 0.1f);
        sourceMesh = Get<MeshVisual>()?.Mesh;
        snowFaces.Clear();
        initialized = sourceMesh != null;
        if (sourceMesh == null) return;

        var points = sourceMesh.Points;
        foreach (var faces in sourceMesh.Faces)
            for (var i = 0; i + 2 < faces.Length; i += 3) Collect(points[faces[i]], points[faces[i + 1]], points[faces[i + 2]]);
        faceDepths = new float[snowFaces.Count];
        Array.Fill(faceDepths, Math.Clamp(initialCoverage, 0, 1));

        overlayRenderer = (Object.Child(OverlayName) ?? new SceneObject(OverlayName, Object)).GetOrAdd<MeshVisual>();
        overlayMesh ??= new() { Name = Name + " Runtime Snow Overlay", IsFleeting = true };
        overlayRenderer.Mesh = overlayMesh;
        SetSnowMaterial(snowMaterial);
        RebuildOverlay();
    }

    /// <summary>The steeper a face, the less it gets and the more slides off it.</summary>
    public void AccumulateSnow(float normalizedAmount)
    {
        if (!initialized) BuildReceiver();
        if (!initialized) return;
        for (var i = 0; i < faceDepths.Length; i++)
        {
            var slide = Maths.Unlerp(fullAccumulationAngle, maxAccumulationAngle, snowFaces[i].SlopeAngle);
            Deepen(i, (snowFaces[i].AccumulationWeight - slide * slideOffRate) * normalizedAmount);
        }
        RebuildOverlay();
        SnowCoverageChanged.Call((this, faceDepths.Length > 0 ? faceDepths.Average() : 0));
    }

    public void ClearSnow(float normalizedAmount)
    {
        if (!initialized) BuildReceiver();
        if (!initialized) return;
        for (var i = 0; i < faceDepths.Length; i++) Deepen(i, -normalizedAmount);
        RebuildOverlay();
    }

    private void Collect(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized;
        var slope = Rotation.Angle(Object.DirectionToWorld(normal), Vector3.Up);
        if (normal == Vector3.Zero || slope > maxAccumulationAngle) return;
        snowFaces.Add(new(a, b, c, normal, Maths.Unlerp(maxAccumulationAngle, fullAccumulationAngle, slope), slope));
    }

    private void Deepen(int face, float by) => faceDepths[face] = Math.Clamp(faceDepths[face] + by, 0, 1);

    private void RebuildOverlay()
    {
        var points = new List<Vector3>();
        var colors = new List<Color>();
        foreach (var (face, depth) in snowFaces.Zip(faceDepths))
        {
            if (depth < visibleDepth) continue;
            var lift = face.LocalNormal * (surfaceOffset + depth * maxDepth);
            var color = Color.Lerp(thin, Color.White, depth);
            points.AddRange([face.A + lift, face.B + lift, face.C + lift]);
            colors.AddRange([color, color, color]);
        }
        overlayMesh!.Points = [.. points];
        overlayMesh.Colors = [.. colors];
        overlayMesh.Faces = [[.. Enumerable.Range(0, points.Count)]];
        overlayMesh.ComputeNormals();
        overlayMesh.ComputeBounds();
        overlayMesh.Changed();
        overlayRenderer.IfAlive?.IsEnabled = points.Count > 0 && snowMaterial != null;
    }
}
