namespace Zumel.Leisure;

/// <summary>Drawers and cupboard doors that stand open in his way fall shut before he comes: he would walk through them.</summary>
internal sealed class OpenFurniture
{
    private const float ScanEverySeconds = 0.25f;
    private const float LooksAhead = 3.5f;          // m along his path
    private const float Stride = 0.4f;              // m between two places of it that are tried
    private const float BellyRoom = 0.75f;          // m beside the middle of his way
    private const float SameFloor = 3;              // m

    private readonly DadLeisureAI dad;
    private readonly List<SearchableFurniturePart> parts = [];
    private readonly List<TelevisionCabinetDoors> cabinets = [];
    private readonly Predicate<Bounds> isInHisWay;
    private double nextScan;

    public OpenFurniture(DadLeisureAI dad)
    {
        this.dad = dad;
        isInHisWay = IsInHisWay;
    }

    public void ShutWhatIsInHisWay()
    {
        if (Time.Now < nextScan) return;
        nextScan = Time.Now + ScanEverySeconds;
        if (!dad.Body.CanWalk || dad.Body.agent is not { HasPath: true, IsStopped: false }) return;
        foreach (var part in Scenes.FindAll(into: parts))
            if (part.IsOpen && IsInHisWay(part.Need<Shape>().Bounds)) part.SetOpen(false);
        foreach (var cabinet in Scenes.FindAll(into: cabinets)) cabinet.Shut(isInHisWay);
    }

    private bool IsInHisWay(Bounds leaf)
    {
        var agent = dad.Body.agent;
        var corners = agent.Path.Corners;
        var from = dad.Body.Position;
        if (MathF.Abs(leaf.Center.Y - from.Y) > SameFloor) return false;
        var left = LooksAhead;
        for (var i = agent.NextCorner; i < corners.Count && left > 0; i++)
        {
            var leg = (corners[i] - from).Flat;
            for (var along = 0f; along < MathF.Min(leg.Length(), left) + Stride; along += Stride)
            {
                var place = from + leg.Normalized * MathF.Min(along, leg.Length());
                if ((leaf.Closest(place) - place).Flat.Length() < BellyRoom) return true;
            }
            left -= leg.Length();
            from = corners[i];
        }
        return false;
    }
}
