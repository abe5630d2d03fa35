namespace Zumel.Interface;

/// <summary>The fine waved lines along a board.</summary>
internal static class WoodGrain
{
    private const int Lines = 6;
    private const int Parts = 14;               // of each line
    private const float Thickness = 1.4f;

    public static void Draw(UiMesh mesh, Rect face, Dice dice, Color color)
    {
        for (var line = 0; line < Lines; line++)
        {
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
                var faded = color.Fade(strength * MathF.Sin(share * MathF.PI));
                mesh.Point(at, faded);
                mesh.Point(at + new Vector2(0, Thickness), faded);
                if (i > 0) mesh.Bridge();
            }
        }
    }
}
