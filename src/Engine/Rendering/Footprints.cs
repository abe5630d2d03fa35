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
    private const int Most = 3000;              // steps, and as many grooves: the oldest snow over, once nobody looks
    private const byte Untouched = 128;

    private static readonly List<Print> steps = [];
    private static readonly List<Print> grooves = [];
    private static readonly (int X, int Z, bool IsFilled, bool IsSent)[] held = new (int, int, bool, bool)[Tiles * Tiles];
    private static int nextStep;
    private static int nextGroove;
    private static int context;
    private static byte[] pixels = [];          // tile by tile
    private static uint picture;

    internal static Vector4 ForShaders(Vector3 eye) => new(1 / Width, eye.X, eye.Z, 1f / Pixels);

    /// <summary>Presses a shoe of this length into the snow; a print that has snowed over is less deep than 1.</summary>
    public static void Press(Vector3 at, Vector3 forward, float length = 0.42f, float depth = 1)
    {
        Keep(steps, ref nextStep, new(new(at.X, at.Z), Vector2.Normalize(new(forward.X + 1e-5f, forward.Z)), length, depth, IsGroove: false));
    }

    /// <summary>Draws the runner of a sled through the snow; pieces that follow each other join to one line.</summary>
    public static void Cut(Vector3 from, Vector3 to, float depth = 1)
    {
        var way = new Vector2(to.X - from.X, to.Z - from.Z);
        var length = way.Length();
        if (length == 0) return;
        var middle = new Vector2(from.X, from.Z) + way / 2;
        Keep(grooves, ref nextGroove, new(middle, way / length, length, depth, IsGroove: true));
    }

    private static void Keep(List<Print> prints, ref int next, in Print print)
    {
        if (prints.Count < Most) prints.Add(print);
        else prints[next++ % Most] = print;
        for (var i = 0; i < held.Length; i++)
        {
            if (!held[i].IsFilled || !Touches(print, held[i].X, held[i].Z)) continue;
            Stamp(print, i);
            held[i].IsSent = false;
        }
    }

    internal static void Reset()
    {
        steps.Clear();
        grooves.Clear();
        nextStep = 0;
        nextGroove = 0;
        Array.Clear(held);
    }

    /// <summary>Writes the tiles round the eye that are new there or were stepped on.</summary>
    internal static void Update(Vector3 eye)
    {
        if (context != Graphics.Context) Make();
        var gl = Graphics.Gl;
        const float side = Width / Tiles;
        var fromX = (int)MathF.Round(eye.X / side) - Tiles / 2;
        var fromZ = (int)MathF.Round(eye.Z / side) - Tiles / 2;
        var isBound = false;
        for (var x = fromX; x < fromX + Tiles; x++)
            for (var z = fromZ; z < fromZ + Tiles; z++)
            {
                var column = ((x % Tiles) + Tiles) % Tiles;
                var row = ((z % Tiles) + Tiles) % Tiles;
                var place = row * Tiles + column;
                if (held[place] == (x, z, true, true)) continue;
                if (held[place] != (x, z, true, false)) Fill(place, x, z);
                held[place].IsSent = true;
                if (!isBound) Bind(ShaderProgram.Prints);
                isBound = true;
                fixed (byte* at = &pixels[place * Tile * Tile])
                    gl.TexSubImage2D(TextureTarget.Texture2D, 0, column * Tile, row * Tile, Tile, Tile, PixelFormat.Red, PixelType.UnsignedByte, at);
            }
    }

    internal static void Bind(int unit)
    {
        Graphics.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Graphics.Gl.BindTexture(TextureTarget.Texture2D, picture);
    }

    private static bool Touches(in Print print, int x, int z)
    {
        const float side = Width / Tiles;
        var away = Vector2.Abs(print.Place - new Vector2(x + 0.5f, z + 0.5f) * side);
        return MathF.Max(away.X, away.Y) < side / 2 + print.Reach;
    }

    private static void Fill(int place, int x, int z)
    {
        held[place] = (x, z, true, false);
        pixels.AsSpan(place * Tile * Tile, Tile * Tile).Fill(Untouched);
        foreach (var print in grooves)
            if (Touches(print, x, z)) Stamp(print, place);
        foreach (var print in steps)
            if (Touches(print, x, z)) Stamp(print, place);
    }

    /// <summary>Into one tile. The others that it touches get their part of it.</summary>
    private static void Stamp(in Print print, int place)
    {
        var tile = pixels.AsSpan(place * Tile * Tile, Tile * Tile);
        var corner = new Vector2(held[place].X, held[place].Z) * (Width / Tiles);
        const float pixel = Width / Pixels;
        var middle = (print.Place - corner) / pixel;
        var reach = print.Reach / pixel;
        for (var y = Math.Max(0, (int)(middle.Y - reach)); y <= Math.Min(Tile - 1, (int)(middle.Y + reach)); y++)
            for (var x = Math.Max(0, (int)(middle.X - reach)); x <= Math.Min(Tile - 1, (int)(middle.X + reach)); x++)
            {
                var r = print.FarFrom((new Vector2(x + 0.5f, y + 0.5f) - middle) * pixel);
                ref var here = ref tile[y * Tile + x];
                if (r < 1.05f) here = Math.Min(here, (byte)Maths.Lerp(Untouched - 108 * print.Depth, Untouched, Maths.Smooth((r - 0.35f) / 0.7f)));
                else if (!print.IsGroove && r < Print.Rim && here == Untouched) here = (byte)(Untouched + 18 * print.Depth * MathF.Sin((r - 1.05f) / (Print.Rim - 1.05f) * MathF.PI));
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
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, Pixels, Pixels, 0, PixelFormat.Red, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
    }
}
