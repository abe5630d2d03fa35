namespace Zumel.Engine;

/// <summary>
/// Gives every board and log a grain of its own. What hangs together in a mesh is one piece of wood, or the sawn end of one.
/// The sides of a piece have no use for texture coordinates, so these say from which part of the grain's picture it is cut.
/// Those of an end are metres from the pith, which never lies quite in the middle. grain.glsl reads both.
/// </summary>
internal static class Timber
{
    private const int Wood = 1;                 // kinds of grain.glsl
    private const int Rings = 2;
    private const int Painted = 3;
    private const int KindBits = 12;            // below a kind lies the way its fibres run

    public static void Cut(Corner[] corners, int[][] faces)
    {
        if (!Array.Exists(corners, corner => KindOf(corner) is Wood or Rings or Painted)) return;

        var pieceOf = new int[corners.Length];  // each corner leads to another of its piece, and the first to itself
        for (var i = 0; i < pieceOf.Length; i++) pieceOf[i] = i;
        foreach (var part in faces)
            for (var i = 0; i + 2 < part.Length; i += 3)
            {
                Join(part[i], part[i + 1]);
                Join(part[i], part[i + 2]);
            }

        var middles = new Vector4[corners.Length];      // of the pieces: sums, and how many there are
        for (var i = 0; i < corners.Length; i++) middles[FirstOf(i)] += new Vector4(corners[i].Point, 1);

        for (var i = 0; i < corners.Length; i++)
        {
            var sum = middles[FirstOf(i)];
            var middle = new Vector3(sum.X, sum.Y, sum.Z) / sum.W;
            if (KindOf(corners[i]) is Wood or Painted) corners[i].Uv = PlaceFor(middle);
            if (KindOf(corners[i]) == Rings) corners[i].Uv = Grown(corners[i].Uv, middle);
        }

        void Join(int a, int b)
        {
            a = FirstOf(a);
            b = FirstOf(b);
            pieceOf[Math.Max(a, b)] = Math.Min(a, b);
        }

        int FirstOf(int corner)
        {
            while (pieceOf[corner] != corner) corner = pieceOf[corner] = pieceOf[pieceOf[corner]];
            return corner;
        }
    }

    private static int KindOf(Corner corner) => corner.Grain >> KindBits;

    /// <summary>Two numbers from 0 to 1 that have nothing in common with those of the neighbours.</summary>
    private static Vector2 PlaceFor(Vector3 middle)
    {
        var mixed = BitConverter.SingleToUInt32Bits(middle.X) * 2654435761;
        mixed = (mixed ^ mixed >> 15 ^ BitConverter.SingleToUInt32Bits(middle.Y)) * 2246822519;
        mixed = (mixed ^ mixed >> 15 ^ BitConverter.SingleToUInt32Bits(middle.Z)) * 3266489917;
        mixed ^= mixed >> 16;
        return new Vector2(mixed & 0xFFFF, mixed >> 16) / ushort.MaxValue;
    }

    /// <summary>The dark heart of an end is a piece of its own right before it, and must get nearly the same.</summary>
    private static Vector2 Grown(Vector2 fromPith, Vector3 middle)
    {
        var turn = Vector3.Dot(middle, new(23, 31, 17));
        var aside = new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * 0.03f;     // metres
        return fromPith * (1 + 0.25f * MathF.Sin(1.7f * turn)) + aside;
    }
}
