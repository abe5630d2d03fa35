/*
 * Adds wood grain to a mesh as thin strips: each line is a row of point pairs, and Bridge joins a
 * pair to the one before. Draw makes separate waved lines that fade out at their ends,
 * DrawRoundKnot lines across the whole face that bend round one spot. Both draw from the dice in a
 * fixed order, so a call added or moved changes the numbers the later ones get.
 */
namespace Zumel.Interface;

/// <summary>The fine waved lines along a board.</summary>
internal static class WoodGrain
{
    private const int Lines = 6;
    private const int Parts = 8;                // of each line
    private const float Thickness = 1.4f;
    private const int KnotLines = 4;            // round a knot
    private const int KnotParts = 7;
    private const float KnotReach = 0.2f;       // so far to its sides the lines part, as a share of the face

    public static void Draw(UiMesh mesh, Rect face, Dice dice, Color color)
    {
        for (var line = 0; line < Lines; line++)
        {
            // Lines start 0.155 of the height apart and stray by 0.02 at most, so their base
            // heights keep their order, between 0.08 and 0.895.
            var y = face.Y + face.Height * (0.1f + 0.155f * line + dice.Range(-0.02f, 0.02f));
            var from = face.X + dice.Range(4, face.Width * 0.25f);
            var to = face.X + face.Width - dice.Range(4, face.Width * 0.25f);
            var wave = dice.Range(1f, 3.2f);
            var phase = dice.Range(0, 6f);
            var strength = dice.Range(0.14f, 0.34f);
            for (var i = 0; i <= Parts; i++)
            {
                var share = i / (float)Parts;
                var at = new Vector2(from + (to - from) * share, y + wave * MathF.Sin(phase + share * 5));
                // The sine is 0 at both ends and 1 at the middle pair.
                var faded = color.Fade(strength * MathF.Sin(share * MathF.PI));
                mesh.Point(at, faded);
                mesh.Point(at + new Vector2(0, Thickness), faded);
                if (i > 0) mesh.Bridge();
            }
        }
    }

    /// <summary>In a small face: lines from edge to edge that part round a knot.</summary>
    public static void DrawRoundKnot(UiMesh mesh, Rect face, Dice dice, Color color)
    {
        var knot = new Vector2(dice.Range(0.2f, 0.8f), dice.Range(0.3f, 0.7f));
        var size = dice.Range(0.05f, 0.1f);
        for (var line = 0; line < KnotLines; line++)
        {
            var height = (line + dice.Range(0.3f, 0.7f)) / KnotLines;
            var away = height - knot.Y;
            // Pushes a line away from the knot, less the farther off it runs: with size 0.08 and a
            // distance of 0.2 the bend is 0.08 * exp(-1) = 0.029.
            var bend = MathF.Sign(away) * size * MathF.Exp(-MathF.Abs(away) * 5);
            var strength = dice.Range(0.25f, 1);
            var tilt = dice.Range(-0.015f, 0.015f);
            for (var i = 0; i <= KnotParts; i++)
            {
                var share = i / (float)KnotParts;
                var near = (share - knot.X) / KnotReach;
                var y = height + tilt * share + bend * MathF.Exp(-near * near);
                // Tilt and bend could carry a line over the edge, so its height is held within the
                // face.
                var at = new Vector2(face.X + face.Width * share, face.Y + face.Height * Math.Clamp(y, 0.02f, 0.96f));
                mesh.Point(at, color.Fade(strength));
                mesh.Point(at + new Vector2(0, Thickness * strength), color.Fade(strength));
                if (i > 0) mesh.Bridge();
            }
        }
    }
}
