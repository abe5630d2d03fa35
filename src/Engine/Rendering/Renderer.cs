using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>Draws the picture of a camera, pass by pass.</summary>
internal sealed unsafe class Renderer
{
    private const float NearShadow = 26, FarShadow = 120, KeptShadow = 72;   // metres across; the kept one is all there is on Low
    private const float ShadowAhead = 9, ShadowDepth = 160, KeptFor = 9;     // metres; how far one walks before the far shadows are drawn anew
    private const float UnseenPixels = 1.5f;    // by which the far version of a thing may differ
    private const float ThroughWindows = 10;    // so much larger must be what is seen through a window only
    private const float KeptSeconds = 2;
    private const float RoofWidth = 30, RoofStep = 3;

    private readonly DrawList list = new();
    private readonly HiddenArea hidden = new();
    private readonly SceneLights lights = new();
    private readonly Effects effects = new();
    private readonly ShadowMap near = new(compares: true), far = new(compares: true), roofs = new(compares: false);
    private readonly Target samples = new(), light = new(), behind = new();
    private readonly Action toScreen, toTexture;
    private Texture? drawnTexture;
    private double farDrawn;
    private bool drawsNear, drawsFar, drawsRoofs;
    private uint frameBuffer, textureFrame;
    private int context, farChanges = -1, roofChanges = -1, shadowAge;
    private FrameBlock frame;

    public Renderer() => (toScreen, toTexture) = (BeginScreen, BeginTexture);

    public static DrawDetail Detail { get; private set; } = DrawDetail.Of(new());

    /// <summary>Of the last frame, shadows too.</summary>
    public static int LastTriangles { get; private set; }
    public static int LastCalls { get; private set; }

    public void Draw()
    {
        var gl = Graphics.Gl;
        Graphics.FreeRetired();
        Detail = DrawDetail.Of(Quality.Current);
        Shaders.Update(Detail);
        if (context != Graphics.Context) (context, frameBuffer, textureFrame) = (Graphics.Context, gl.GenBuffer(), gl.GenFramebuffer());
        (LastTriangles, LastCalls) = (0, 0);
        State.Forget();
        Figures.Begin();

        var main = Camera.Main;
        foreach (var camera in Camera.All)
            if (camera.Target != null) Draw(camera, false);
        if (main != null) Draw(main, true);
        else
        {
            BeginScreen();
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }
    }

    private void Draw(Camera camera, bool isMain)
    {
        var gl = Graphics.Gl;
        var quality = Quality.Current;
        var eye = camera.Object.Position;
        Fill(camera, eye);
        lights.Gather(eye, ref frame);

        var view = new View(frame.Clip, eye, camera.Layers) { Hidden = camera.Hidden, SmallestShare = 0.002f / Math.Max(0.1f, quality.DrawDistance) };
        var pixels = (camera.Target?.Height ?? Screen.Height) * (isMain ? quality.RenderScale : 1);
        view.Pixel = UnseenPixels * 2 * MathF.Tan(camera.FieldOfView * MathF.PI / 360) / MathF.Max(1, pixels) / MathF.Max(0.1f, quality.DetailBias);
        Choose(view, camera.Object.Rotation);
        if (isMain && Detail.HasPrints) Footprints.Update(eye);
        if (isMain) AimShadows(eye, camera.Object.Forward);
        Figures.Send();
        if (isMain) DrawShadows();
        (frame.NearShadow, frame.FarShadow, frame.Roofs) = (near.Clip, far.Clip, roofs.Clip);
        frame.SunTowards.W = near.Texel * 1.6f;
        frame.SunColor.W = far.Texel * 1.6f;
        Send();

        var scale = isMain ? quality.RenderScale : 1;
        var (width, height) = camera.Target is { } texture ? (texture.Width, texture.Height) : (Screen.Width, Screen.Height);
        var (wide, high) = ((int)(width * scale), (int)(height * scale));
        var format = Detail.IsDirect ? InternalFormat.Rgba8 : InternalFormat.R11fG11fB10f;
        var drawn = quality.Samples > 0 && !Detail.IsDirect ? samples : light;
        drawn.Prepare(wide, high, format, drawn == samples ? quality.Samples : 0, hasDepth: true);
        drawn.Begin();
        DrawScene(camera, view, drawn);
        if (drawn == samples)
        {
            light.Prepare(wide, high, format);
            samples.CopyTo(light);
        }

        var look = Sky.Mood.Look;
        drawnTexture = camera.Target;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        effects.Show(light, camera.Target == null ? toScreen : toTexture,
            camera.HasEffects ? new(look.Y, look.Z, look.W, 0) : new(0, 0, 1, 0), drawn != samples);
        State.Forget();
        LastTriangles += list.Triangles;
        LastCalls += list.Calls;
    }

    private void BeginScreen()
    {
        Graphics.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Graphics.Gl.Viewport(0, 0, (uint)Screen.Width, (uint)Screen.Height);
    }

    private void BeginTexture()
    {
        var gl = Graphics.Gl;
        var picture = drawnTexture!.AsTarget();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, textureFrame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, picture, 0);
        gl.Viewport(0, 0, (uint)drawnTexture.Width, (uint)drawnTexture.Height);
    }

    /// <summary>Everything in view learns where it stands.</summary>
    private void Choose(in View view, Quaternion turn)
    {
        Quads.BeginView();
        hidden.Draw(view);
        (list.Hidden, list.IsOutside) = (hidden, lights.EyeRoom == null);
        list.Begin(view, onlyDepth: false);
        list.Turn(turn);
        foreach (var visual in Visuals.All)
        {
            if (visual.IsHidden || (view.Layers >> visual.Object.Layer & 1) == 0) continue;
            var bounds = visual.Bounds;
            if (!view.Sees(bounds) || view.ShareOf(bounds) < view.SmallestShare * (visual.Around.IsInOtherRoom ? ThroughWindows : 1) || view.Hidden!.Contains(visual) || hidden.Hides(bounds)) continue;
            visual.SeenIn = Time.Frame;
            visual.Around.Find(visual, lights, Detail.LampsEach);
            visual.Show(list);
        }
        Quads.Send();
        list.End();
    }

    private void AimShadows(Vector3 eye, Vector3 forward)
    {
        var quality = Quality.Current;
        var towards = frame.SunTowards.AsVector3();
        drawsNear = drawsFar = false;
        if (lights.EyeRoom != null && farChanges >= 0) return;      // from a room the yard is hardly seen
        if (Detail.ShadowReads > 0)
        {
            if (Detail.HasTwoShadows && (quality.ShadowEvery <= 1 || shadowAge++ % quality.ShadowEvery == 0))
            {
                near.Aim(eye + forward.Flat.Normalized * ShadowAhead, towards, NearShadow, ShadowDepth, quality.ShadowSize);
                near.Choose(0.05f, withFigures: true);
                drawsNear = true;
            }
            var width = Detail.HasTwoShadows ? FarShadow : KeptShadow;
            var center = eye + forward.Flat.Normalized * (width / 6);
            var isOld = Detail.HasTwoShadows && Time.RealSince(farDrawn) > KeptSeconds;     // a car may have driven off
            if (isOld || farChanges != Visuals.Changes || Vector3.Distance(center, far.Center) > KeptFor * 2 || Vector3.Dot(towards, far.Towards) < 0.9999f)
            {
                (farChanges, farDrawn) = (Visuals.Changes, Time.RealNow);
                far.Aim(center, towards, width, ShadowDepth, quality.ShadowSize);
                far.Choose(0.8f, withFigures: false);
                drawsFar = true;
            }
        }
        if (Sky.Mood.Snow.W > 0 && (roofChanges != Visuals.Changes || Vector3.Distance(eye, roofs.Center) > RoofStep))
        {
            roofChanges = Visuals.Changes;
            roofs.Aim(eye, Vector3.UnitY, RoofWidth, 40, 256);
            roofs.Choose(1.5f, withFigures: false);
            drawsRoofs = true;
        }
    }

    private void DrawShadows()
    {
        if (!drawsNear && !drawsFar && !drawsRoofs) return;
        Graphics.Gl.Enable(EnableCap.DepthTest);
        Graphics.Gl.DepthMask(true);
        Graphics.Gl.DepthFunc(DepthFunction.Lequal);
        Graphics.Gl.FrontFace(FrontFaceDirection.CW);
        if (drawsNear) Draw(near);
        if (drawsFar) Draw(far);
        if (drawsRoofs) Draw(roofs);
        drawsRoofs = false;
    }

    private static void Draw(ShadowMap map)
    {
        map.Draw();
        LastTriangles += map.Triangles;
        LastCalls += map.Calls;
    }

    private void DrawScene(Camera camera, in View view, Target drawn)
    {
        var gl = Graphics.Gl;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.Disable(EnableCap.Blend);
        var back = camera.Background is { } color ? Linear.Of(color) : default;
        gl.ClearColor(back.X, back.Y, back.Z, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);

        near.Bind(ShaderProgram.NearShadow);
        far.Bind(ShaderProgram.FarShadow);
        Texture.White.Bind(ShaderProgram.Picture);
        if (Detail.HasPrints) Footprints.Bind(ShaderProgram.Prints);
        list.DrawSolid();
        State.Forget();

        gl.Disable(EnableCap.CullFace);
        if (camera.Background == null)
        {
            gl.Disable(EnableCap.Blend);
            gl.DepthMask(false);
            Shaders.Pass("sky.frag", "AT_THE_BACK").Use();
            Graphics.DrawWhole();
        }
        if (list.NeedsScene)
        {
            behind.Prepare(drawn.Width, drawn.Height, drawn.Format);
            drawn.CopyTo(behind);
            drawn.Begin();
            behind.Bind(ShaderProgram.Behind);
        }
        State.Forget();
        list.DrawClear();
        UiPass.DrawSheets(view);
        if (Sky.Mood.Snow.W > 0 && camera.Background == null && lights.EyeRoom == null) DrawSnowfall((float)drawn.Height / drawn.Width);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
        State.Forget();
    }

    private void DrawSnowfall(float shape)
    {
        var gl = Graphics.Gl;
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.One);
        gl.DepthMask(false);
        var flakes = Shaders.Pass("snowfall.frag", "", "snowfall.vert");
        flakes.Use();
        flakes.Set(flakes.Size, new(24, 10, 24, shape));
        roofs.Bind(ShaderProgram.Roofs);
        Graphics.DrawCopies(4, (int)(Math.Min(Detail.Flakes, Quality.Current.MaxParticles) * Sky.Mood.Snow.W));
    }

    private void Fill(Camera camera, Vector3 eye)
    {
        ref readonly var mood = ref Sky.Current;
        frame.Clip = camera.Clip;
        Matrix4x4.Invert(frame.Clip, out frame.FromClip);
        frame.Eye = new(eye, (float)(Time.Now % 10000));
        var (sun, towards) = (mood.Sun.AsVector3(), mood.SunTowards.AsVector3());
        foreach (var light in Light.All)
            if (light.Kind == LightKind.Sun) (sun, towards) = (sun * Linear.Of(light.Color) * light.Intensity, -light.Object.Forward);
        frame.SunColor = new(sun / MathF.PI, 0);
        frame.SunTowards = new(Vector3.Normalize(towards), 0);
        frame.FillColor = new(mood.Fill.AsVector3() / MathF.PI, mood.Fill.W);
        frame.FillTowards = new(Vector3.Normalize(mood.FillTowards.AsVector3()), mood.FillTowards.W);
        (frame.AmbientUp, frame.AmbientSide, frame.AmbientDown) = (new(Sky.Up, 0), new(Sky.Side, 0), new(Sky.Down, 0));
        (frame.SkyLow, frame.SkyMiddle, frame.SkyTop) = (mood.SkyLow, mood.SkyMiddle, mood.SkyTop);
        (frame.GlowColor, frame.GlowTowards) = (mood.Glow, new(Vector3.Normalize(mood.GlowTowards.AsVector3()), 0));
        (frame.Clouds, frame.LowFog, frame.Rim) = (mood.Clouds, mood.LowFog, mood.Rim);
        frame.Fog = new(Linear.Of(Sky.Fog), Sky.FogDensity);
        frame.Snow = mood.Snow with { W = mood.Lit.Y };
        frame.Prints = Footprints.ForShaders(eye);
        frame.Show = new(Sky.Exposure, mood.Night.X, mood.Night.Y, camera.HasEffects ? mood.Look.W : 1);
    }

    private void Send()
    {
        var gl = Graphics.Gl;
        gl.BindBuffer(BufferTargetARB.UniformBuffer, frameBuffer);
        fixed (FrameBlock* at = &frame) gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameBlock), at, BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, frameBuffer);
    }
}
