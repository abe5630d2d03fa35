namespace Zumel.Rendering;

/// <summary>A door swings through the wall it hangs in: no wall may hide it, and it takes no baked light.</summary>
public class DynamicDoorVisibility : Component
{
    private const string BakedLight = GroundSnowBakedReceiver.UseGroundLighting;

    protected override void Enabled()
    {
        foreach (var visual in AllBelow<Visual>(inactiveToo: true))
        {
            visual.IgnoresOccluders = true;
            visual.IsHidden = false;
            if (visual is SkinnedVisual skin) skin.LocalBounds = default;
            if (visual.Own.Has(BakedLight)) visual.Own.Set(BakedLight, 0);
        }
    }
}
