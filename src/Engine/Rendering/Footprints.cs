using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>
/// Marks in the snow. People of the scene leave theirs by themselves as they put their feet down; whoever is not seen walking
/// is told here. They are drawn on deep snow round the eye.
/// </summary>
public static unsafe class Footprints
{
    private const int Pixels = 2048;
    private const int Tiles = 16;
    private const int Tile = Pixels / Tiles;
    private const float Width = 52;             // metres of the map; it repeats and goes with the eye
    private const int Most = 3000;              // of each kind: the oldest snow over, once nobody looks
    private const byte Untouched = 128;
    private const float Runner = 0.12f;         // m: the width of a sled's groove

    // Across a print, as Print.FarFrom counts, and the greys of its bottom and of its rim.
    private const float Bottom = 0.6f;
    private const float Edge = 1.05f;
    private const float Deepest = 108;
    private const float Highest = 110;
    private const float LumpLength = 0.12f;     // m of its rim
    private const float Broken = 0.42f;         // so much of the rim has crumbled away

    private enum TileState { Empty, New, Changed, Sent }

    private static readonly List<Print> steps = [];
    private static readonly List<Print> grooves = [];
    private static readonly List<Print> rides = [];
    private static readonly (int X, int Z, TileState State)[] held = new (int, int, TileState)[Tiles * Tiles];
    private static int nextStep;
    private static int nextGroove;
    private static int nextRide;
    private static int context;
    private static byte[] pixels = [];          // tile by tile
    private static uint picture;

    internal static Vector4 ForShaders => new(1 / Width, 1f / Pixels, 0, 0);

    /// <summary>
    /// Presses a left boot (-1), a right one (1) or a paw (0) of this length into the snow; a print that has snowed over is less deep than 1.
    /// </summary>
    public static void Press(Vector3 at, Vector3 forward, float length = 0.42f, float depth = 1, int side = 0)
    {
        Keep(steps, ref nextStep, new(new(at.X, at.Z), Vector2.Normalize(new(forward.X + 1e-5f, forward.Z)), length, depth, GrooveWidth: 0, side));
    }

    /// <summary>Draws a groove through the snow; pieces that follow each other join to one line.</summary>
    public static void Cut(Vector3 from, Vector3 to, float depth = 1, float width = Runner)
    {
        if (from != to) Keep(grooves, ref nextGroove, Groove(from, to, depth, width));
    }

    /// <summary>The same for a sled that goes round and round all day: its lines replace only those of other such sleds.</summary>
    public static void Ride(Vector3 from, Vector3 to)
    {
        if (from != to) Keep(rides, ref nextRide, Groove(from, to, depth: 1, Runner));
    }

    /// <summary>Takes away the marks of a place: whatever falls there later is fresh snow.</summary>
    public static void Erase(Func<Vector2, bool> isThere)
    {
        foreach (var prints in (ReadOnlySpan<List<Print>>)[steps, grooves, rides])
            for (var i = 0; i < prints.Count; i++)
            {
                var print = prints[i];
                if (print == default || !isThere(print.Place)) continue;
                prints[i] = default;
                DrawAnew(print);
            }
    }

    /// <summary>All tiles that it touches.</summary>
    private static void DrawAnew(in Print print)
    {
        const float side = Width / Tiles;
        foreach (ref var tile in held.AsSpan())
        {
            var away = Vector2.Abs(print.Place / side - new Vector2(tile.X + 0.5f, tile.Z + 0.5f));
            if (MathF.Max(away.X, away.Y) < 0.5f + print.Reach / side) tile.State = TileState.Empty;
        }
    }

    private static Print Groove(Vector3 from, Vector3 to, float depth, float width)
    {
        var way = new Vector2(to.X - from.X, to.Z - from.Z);
        var length = way.Length();
        return new(new Vector2(from.X, from.Z) + way / 2, way / length, length, depth, width);
    }

    private static void Keep(List<Print> prints, ref int next, in Print print)
    {
        if (prints.Count < Most) prints.Add(print);
        else prints[next++ % Most] = print;
        Stamp(print, onlyNew: false);
    }

    internal static void Reset()
    {
        steps.Clear();
        grooves.Clear();
        rides.Clear();
        nextStep = 0;
        nextGroove = 0;
        nextRide = 0;
        Array.Clear(held);
    }

    /// <summary>Sends the tiles round the eye that are new there or were stepped on.</summary>
    internal static void Update(Vector3 eye)
    {
        if (context != Graphics.Context) Make();
        const float side = Width / Tiles;
        var fromX = (int)MathF.Round(eye.X / side) - Tiles / 2;
        var fromZ = (int)MathF.Round(eye.Z / side) - Tiles / 2;
        var isAnyNew = false;
        for (var x = fromX; x < fromX + Tiles; x++)
            for (var z = fromZ; z < fromZ + Tiles; z++)
            {
                var place = PlaceOf(x, z);
                var (heldX, heldZ, state) = held[place];
                if (state != TileState.Empty && heldX == x && heldZ == z) continue;
                held[place] = (x, z, TileState.New);
                PixelsOf(place).Fill(Untouched);
                isAnyNew = true;
            }
        if (isAnyNew)
        {
            foreach (var print in grooves) Stamp(print, onlyNew: true);
            foreach (var print in rides) Stamp(print, onlyNew: true);
            foreach (var print in steps) Stamp(print, onlyNew: true);
        }
        Send();
    }

    private static void Send()
    {
        var isBound = false;
        for (var place = 0; place < held.Length; place++)
        {
            if (held[place].State == TileState.Sent) continue;
            held[place].State = TileState.Sent;
            if (!isBound) Bind(ShaderProgram.Prints);
            isBound = true;
            fixed (byte* at = PixelsOf(place))
                Graphics.Gl.TexSubImage2D(TextureTarget.Texture2D, 0, place % Tiles * Tile, place / Tiles * Tile, Tile, Tile,
                    PixelFormat.Red, PixelType.UnsignedByte, at);
        }
    }

    private static int PlaceOf(int x, int z) => (z % Tiles + Tiles) % Tiles * Tiles + (x % Tiles + Tiles) % Tiles;
    private static Span<byte> PixelsOf(int place) => pixels.AsSpan(place * Tile * Tile, Tile * Tile);

    internal static void Bind(int unit)
    {
        Graphics.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Graphics.Gl.BindTexture(TextureTarget.Texture2D, picture);
    }

    /// <summary>Into all tiles that it touches, as far as they are held.</summary>
    private static void Stamp(in Print print, bool onlyNew)
    {
        if (print == default) return;               // erased
        const float side = Width / Tiles;
        var low = (print.Place - new Vector2(print.Reach)) / side;
        var high = (print.Place + new Vector2(print.Reach)) / side;
        for (var x = (int)MathF.Floor(low.X); x <= (int)MathF.Floor(high.X); x++)
            for (var z = (int)MathF.Floor(low.Y); z <= (int)MathF.Floor(high.Y); z++)
            {
                var place = PlaceOf(x, z);
                var (heldX, heldZ, state) = held[place];
                if (state == TileState.Empty || heldX != x || heldZ != z || onlyNew && state != TileState.New) continue;
                Stamp(print, PixelsOf(place), new Vector2(x, z) * side);
                if (!onlyNew) held[place].State = TileState.Changed;
            }
    }

    private static void Stamp(in Print print, Span<byte> tile, Vector2 corner)
    {
        const float pixel = Width / Pixels;
        var middle = (print.Place - corner) / pixel;
        var reach = print.Reach / pixel;
        for (var y = Math.Max(0, (int)(middle.Y - reach)); y <= Math.Min(Tile - 1, (int)(middle.Y + reach)); y++)
            for (var x = Math.Max(0, (int)(middle.X - reach)); x <= Math.Min(Tile - 1, (int)(middle.X + reach)); x++)
            {
                var away = (new Vector2(x + 0.5f, y + 0.5f) - middle) * pixel;
                var r = print.FarFrom(away);
                if (r >= Print.Rim) continue;
                ref var here = ref tile[y * Tile + x];
                if (r < Edge) here = Math.Min(here, (byte)Maths.Lerp(Untouched - Deepest * print.Depth, Untouched, Maths.Smooth((r - Bottom) / (Edge - Bottom))));
                else if (here >= Untouched && print.HasRimAt(away))
                {
                    var lumps = Maths.Noise((corner.X + x * pixel) / LumpLength, (corner.Y + y * pixel) / LumpLength);
                    var swell = MathF.Sin((r - Edge) / (Print.Rim - Edge) * MathF.PI);
                    var left = MathF.Max(0, lumps - Broken);
                    here = Math.Max(here, (byte)(Untouched + Highest * left * print.Depth * swell));
                }
            }
    }

    private static void Make()
    {
        var gl = Graphics.Gl;
        context = Graphics.Context;
        pixels = new byte[Pixels * Pixels];
        picture = gl.GenTexture();
        Array.Clear(held);
        Bind(ShaderProgram.Prints);
        TextureLevels.Announce(gl, 1);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, Pixels, Pixels, 0, PixelFormat.Red, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
    }
}
