namespace Zumel.Winter;

/// <summary>Marks a mesh as snow on the ground: it throws no shadow, and takes the ground's baked shade.</summary>
public class GroundSnowBakedReceiver : Component
{
    public const string UseGroundLighting = "_UseGroundLighting";

    protected override void Enabled()
    {
        if (Get<MeshVisual>() is not { } snow) return;
        snow.CastsShadow = false;
        snow.GetsShadow = true;
        snow.Own.Set(UseGroundLighting, 1);
    }
}
