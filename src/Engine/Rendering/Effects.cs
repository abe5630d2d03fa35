using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>From a picture of light to what the screen shows: bloom, exposure, tone, smooth edges.</summary>
internal sealed class Effects
{
    private const float BloomFrom = 0.9f;       // light that begins to spread
    private const float NoiseX = 0.75488f;      // from pixel to pixel: it never repeats itself nearby
    private const float NoiseY = 0.56984f;
    private readonly Target shown = new();
    private readonly Target[] levels = [new(), new(), new(), new(), new()];
    private (Target Light, Vector4 Look, bool SmoothsEdges)? former;

    /// <summary>The light must be in a picture already; `to` is the frame it ends in.</summary>
    public void Show(Target light, Action begin, Vector4 look, bool smoothsEdges)
    {
        former = (light, look, smoothsEdges);
        var gl = Graphics.Gl;
        var detail = Renderer.Detail;
        if (detail.IsDirect)
        {
            begin();
            Smooth(light, "GRADED", look);
            return;
        }

        var blooms = detail.BloomLevels > 0 && look.X > 0;
        if (blooms) Spread(light, detail);
        if (smoothsEdges)
        {
            shown.Prepare(light.Width, light.Height, InternalFormat.Rgba8);
            shown.Begin();
        }
        else begin();
        var readsPixels = smoothsEdges && Graphics.IsSoftware;      // without a card, a filtered read costs more
        var defines = (blooms, readsPixels) switch
        {
            (true, true) => "BLOOM SAME_SIZE",
            (true, false) => "BLOOM",
            (false, true) => "SAME_SIZE",
            _ => "",
        };
        var final = Shaders.Pass("final.frag", defines);
        final.Use();
        final.Set(final.Look, look);
        final.Set(final.Step, new(light.Width * NoiseX, light.Height * NoiseY, 0, 0));
        light.Bind(ShaderProgram.Picture);
        if (blooms) levels[0].Bind(ShaderProgram.Bloom);
        Graphics.DrawWhole(final);
        if (!smoothsEdges) return;
        begin();
        Smooth(shown, "", default);
    }

    /// <summary>The picture of the last frame, from the light that is left of it. False when there is none.</summary>
    public bool ShowAgain(Action begin)
    {
        if (former is not { } last) return false;
        Show(last.Light, begin, last.Look, last.SmoothsEdges);
        return true;
    }

    public void Free()
    {
        shown.Free();
        foreach (var level in levels) level.Free();
    }

    private static void Smooth(Target from, string defines, Vector4 look)
    {
        var edges = Shaders.Pass("edges.frag", defines);
        edges.Use();
        edges.Set(edges.Look, look);
        edges.Set(edges.Step, new Vector4(3f / from.Width, 3f / from.Height, 1f / from.Width, 1f / from.Height) / 6);
        from.Bind(ShaderProgram.Picture);
        Graphics.DrawWhole(edges);
    }

    private void Spread(Target light, DrawDetail detail)
    {
        var gl = Graphics.Gl;
        var down = Shaders.Pass("bloom.frag", "DOWN");
        var up = Shaders.Pass("bloom.frag");
        var from = light;
        down.Use();
        for (var i = 0; i < detail.BloomLevels; i++)
        {
            var share = detail.BloomShare << i;
            levels[i].Prepare(light.Width / share, light.Height / share, Graphics.LightFormat);
            levels[i].Begin();
            down.Set(down.Step, new(0.5f / from.Width, 0.5f / from.Height, i == 0 ? BloomFrom : 0, 1));
            from.Bind(ShaderProgram.Picture);
            Graphics.DrawWhole(down);
            from = levels[i];
        }
        up.Use();
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.One);
        for (var i = detail.BloomLevels - 2; i >= 0; i--)
        {
            levels[i].Begin();
            up.Set(up.Step, new(1f / levels[i + 1].Width, 1f / levels[i + 1].Height, 0, 1));
            levels[i + 1].Bind(ShaderProgram.Picture);
            Graphics.DrawWhole(up);
        }
        gl.Disable(EnableCap.Blend);
    }
}
