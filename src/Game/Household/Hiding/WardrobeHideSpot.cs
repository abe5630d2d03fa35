namespace Zumel.Hiding;

/// <summary>
/// A wardrobe to hide in; it opens along its z axis. While the boy is inside, the clothes fade so that he can look out.
/// Once a door is open they are gone: who reaches in has nothing before his face.
/// </summary>
public class WardrobeHideSpot : Component
{
    private const float BeforeOpening = 0.04f;

    // The box in which he counts as hidden is a little more generous than the inside.
    private static readonly Vector3 paddingShift = new(-0.06f, 0, -0.08f);
    private static readonly Vector3 padding = new(0.32f, 0.16f, 0.36f);
    private static readonly List<WardrobeHideSpot> active = [];

    public Bounds localHideBounds = new(new(0, 1.05f, -0.7f), new(1.15f, 1.9f, 0.88f));
    public Visual[] clothes = [];
    public Material? fadeTemplate;
    public float insideOpacity = 0.22f;         // behind shut doors
    public float fadeSeconds = 0.25f;

    private Material[][] originals = [];
    private Material[][] faded = [];
    private bool[] shadows = [];
    private List<SearchableFurniturePart> doors = [];
    private float opacity = 1;
    private bool swapped;

    public Bounds HideBounds => new(localHideBounds.Center + paddingShift, localHideBounds.Size + padding);
    public bool Occupied => Contains(Controller.instance);
    private float WantedOpacity => !Occupied ? 1 : doors.Exists(door => door.IsOpen) ? 0 : insideOpacity;

    /// <summary>Just outside the opening: where the father stands to search it.</summary>
    public Vector3 OpeningFloor =>
        Object.PointToWorld(new(localHideBounds.Center.X, localHideBounds.Min.Y, HideBounds.Max.Z + BeforeOpening));

    public Vector3 Outward => Object.Forward.Flat.Normalized;

    public static bool IsHidden(Controller? actor) => For(actor) != null;

    public static WardrobeHideSpot? For(Controller? actor)
    {
        foreach (var spot in active)
            if (spot.Contains(actor)) return spot;
        return null;
    }

    public bool Contains(Controller? actor)
    {
        if (!IsActive || actor is not { IsActive: true }) return false;
        var middle = actor.Capsule.IfAlive?.Bounds.Center ?? actor.Object.Position + Vector3.Up;
        return HideBounds.Contains(Object.PointToLocal(middle));
    }

    protected override void Enabled() => active.Add(this);

    protected override void FirstFrame()
    {
        Object.GetOrAdd<WardrobeHideHint>();
        doors = Object.AllBelow<SearchableFurniturePart>(inactiveToo: true);
    }

    protected override void Frame()
    {
        opacity = Maths.Towards(opacity, WantedOpacity, Time.RealDelta / MathF.Max(0.1f, fadeSeconds));
        Swap(opacity < 1);
        if (!swapped) return;
        for (var i = 0; i < faded.Length; i++)
            for (var k = 0; k < faded[i].Length; k++) faded[i][k].Color = originals[i][k].Color.Fade(opacity);
    }

    private void Swap(bool toFaded)
    {
        if (toFaded == swapped) return;
        swapped = toFaded;
        if (originals.Length == 0) Prepare();
        for (var i = 0; i < clothes.Length; i++)
        {
            clothes[i].Materials = toFaded ? faded[i] : originals[i];
            clothes[i].CastsShadow = !toFaded && shadows[i];
        }
    }

    private void Prepare()
    {
        originals = [.. clothes.Select(piece => piece.Materials)];
        shadows = [.. clothes.Select(piece => piece.CastsShadow)];
        faded = [.. originals.Select(materials => Array.ConvertAll(materials, SeeThrough))];
    }

    private Material SeeThrough(Material material)
    {
        var copy = (fadeTemplate ?? material).Copy();
        copy.Name = material.Name + " — hiding fade (runtime)";
        copy.Blend = Blend.Transparent;
        return copy;
    }

    protected override void Disabled()
    {
        active.Remove(this);
        opacity = 1;
        Swap(toFaded: false);
    }
}
