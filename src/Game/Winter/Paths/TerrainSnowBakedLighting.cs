namespace Zumel.Winter;

/// <summary>
/// On each tile of the ground. It registers the tile, and hands the baked shade of all tiles to the shaders as light maps,
/// so that snow which lies on the ground is lit like it. See ground_light.glsl.
/// </summary>
public class TerrainSnowBakedLighting : Component
{
    public const int MaxTiles = 32;
    private const string IsOn = "_ZumelTerrainLightmapEnabled";
    private const string TileCount = "_ZumelTerrainTileCount";
    private const string FirstMap = "_ZumelTerrainLightmap";
    private const string AllMaps = "_ZumelTerrainLightmaps";

    private static readonly Texture grey = new(1, 1) { Name = "grey", Pixels = [128, 128, 128, 255] };
    private static readonly Texture white = new(1, 1) { Name = "white", Pixels = [255, 255, 255, 255] };
    private static readonly List<TerrainSnowBakedLighting> Sources = [];
    private static readonly List<int> MapIndices = [];
    private static readonly Vector4[] Bounds = new Vector4[MaxTiles];
    private static readonly Vector4[] ST = new Vector4[MaxTiles];
    private static readonly Vector4[] Info = new Vector4[MaxTiles];
    private static Texture? colors;
    private static bool dirty = true;
    private static int cachedMipmapLimit = -1;

    private Terrain? terrain;
    private float[,]? cachedShade;
    private int cachedIndex = -1;               // the first source that has the same shade
    private Vector4 cachedST;
    private Vector3 cachedOrigin;
    private Vector3 cachedSize;

    /// <summary>The light maps of all tiles, one above the other; none while there is only one tile.</summary>
    public static Texture? Colors => colors;

    private bool HasChanged => terrain.Alive
        && (terrain.Shade != cachedShade || terrain.Object.Position != cachedOrigin || terrain.Size != cachedSize);

    private Vector4 WorldToUV => new(1 / cachedSize.X, 1 / cachedSize.Z, -cachedOrigin.X / cachedSize.X, -cachedOrigin.Z / cachedSize.Z);

    public static void Invalidate() => dirty = true;

    /// <summary>After writing into the tile's shade.</summary>
    public void Refresh() => Invalidate();

    protected override void Enabled()
    {
        terrain = Get<Terrain>();
        if (terrain != null) TerrainSurface.Register(terrain);
        Sources.Add(this);
        Invalidate();
    }

    protected override void BeforeCamera(Camera camera)
    {
        if (Sources[0] != this) return;         // the first looks after all
        foreach (var source in Sources) dirty |= source.HasChanged;
        if (dirty || cachedMipmapLimit != Quality.Current.TextureLimit) Rebuild();
    }

    protected override void Disabled()
    {
        if (terrain != null) TerrainSurface.Unregister(terrain);
        Sources.Remove(this);
        Invalidate();
        if (Sources.Count == 0) SwitchOff();
    }

    private static void SwitchOff()
    {
        colors = null;
        MapIndices.Clear();
        Sky.Globals.Set(IsOn, 0);
        Sky.Globals.Set(TileCount, 0);
        Sky.Globals.Set(FirstMap, white);
        Sky.Globals.Set(AllMaps, white);
    }

    private static void Rebuild()
    {
        cachedMipmapLimit = Quality.Current.TextureLimit;
        dirty = false;
        SwitchOff();
        foreach (var source in Sources) source.Remember();
        var used = Sources.FindAll(source => source.cachedIndex >= 0);
        if (used.Count is 0 or > MaxTiles) return;

        MapIndices.AddRange(used.Select(source => source.cachedIndex).Distinct());
        used[0].PublishAsFirst();
        if (used.Count > 1) PublishAll(used);
        Sky.Globals.Set(IsOn, 1);
    }

    private void Remember()
    {
        cachedIndex = -1;
        cachedShade = terrain.IfAlive?.Shade;
        if (!terrain.Alive) return;
        cachedOrigin = terrain.Object.Position;
        cachedSize = terrain.Size;
        if (cachedShade == null) return;
        cachedIndex = Sources.FindIndex(source => source.cachedShade == cachedShade);
        cachedST = BetweenPixels(cachedShade.GetLength(0), cachedShade.GetLength(1));
    }

    /// <summary>The sun is never baked, so a tile has neither directions nor a shadow mask.</summary>
    private void PublishAsFirst()
    {
        var map = new Texture(cachedShade!.GetLength(0), cachedShade.GetLength(1)) { Name = "Terrain snow lightmap" };
        Paint(cachedShade, map.Pixels, map.Width, map.Height);
        Sky.Globals.Set(FirstMap, map);
        Sky.Globals.Set("_ZumelTerrainWorldToUV", WorldToUV);
        Sky.Globals.Set("_ZumelTerrainLightmapST", cachedST);
        Sky.Globals.Set("_ZumelTerrainLightmapDir", grey);
        Sky.Globals.Set("_ZumelTerrainShadowmask", white);
        Sky.Globals.Set("_ZumelTerrainDirectional", 0);
        Sky.Globals.Set("_ZumelTerrainSubtractive", 0);
    }

    private static void PublishAll(List<TerrainSnowBakedLighting> used)
    {
        var maps = MapIndices.ConvertAll(index => Sources[index].cachedShade!);
        var width = Math.Max(1, maps.Max(map => map.GetLength(0)) >> cachedMipmapLimit);
        var height = Math.Max(1, maps.Max(map => map.GetLength(1)) >> cachedMipmapLimit);
        colors = new(width, height * maps.Count) { Name = "Terrain snow lightmaps 0" };
        foreach (var (slice, map) in maps.Index()) Paint(map, colors.Pixels.AsSpan(4 * slice * width * height), width, height);

        foreach (var (i, source) in used.Index())
        {
            Bounds[i] = source.WorldToUV;
            ST[i] = BetweenPixels(width, height);
            Info[i] = new(MapIndices.IndexOf(source.cachedIndex), 0, 0, 0);
        }
        Sky.Globals.Set(AllMaps, colors);
        Sky.Globals.Set("_ZumelTerrainSliceCount", maps.Count);
        Sky.Globals.Set("_ZumelTerrainTileWorldToUV", Bounds);
        Sky.Globals.Set("_ZumelTerrainTileST", ST);
        Sky.Globals.Set("_ZumelTerrainTileInfo", Info);
        Sky.Globals.Set(TileCount, used.Count);
    }

    /// <summary>Scale and offset by which a tile's edges meet the middles of the outermost pixels: no slice bleeds into the next.</summary>
    private static Vector4 BetweenPixels(int width, int height) => new(1 - 1f / width, 1 - 1f / height, 0.5f / width, 0.5f / height);

    private static void Paint(float[,] shade, Span<byte> pixels, int width, int height)
    {
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
            {
                var here = Terrain.Read(shade, column / MathF.Max(1, width - 1), row / MathF.Max(1, height - 1));
                var light = new Vector4(Terrain.LightIn(here), 1);
                for (var channel = 0; channel < 4; channel++)
                    pixels[4 * (row * width + column) + channel] = (byte)(255 * light[channel] + 0.5f);
            }
    }
}
