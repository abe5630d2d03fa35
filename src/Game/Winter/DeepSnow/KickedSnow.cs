namespace Zumel.Winter;

/// <summary>Snow that heels, paws and falls throw up: clods that fly, and dust that hangs in the air for a moment.</summary>
public class KickedSnow : Component
{
    private const int Clods = 34;
    private const int Clouds = 9;
    private const int Kicks = 12;               // that may be in the air at once
    private const float SlowestClod = 2;        // m/s, at a whole step
    private const float FastestClod = 6.2f;
    private const float SmallestClod = 0.04f;   // m, at a whole step
    private const float LargestClod = 0.19f;
    private const float SlowestCloud = 0.8f;    // m/s, at a whole step
    private const float FastestCloud = 3.2f;
    private const float CloudHeight = 0.2f;     // m over the snow at which the dust begins
    private const float SmallestCloud = 0.45f;  // m, at a whole step
    private const float LargestCloud = 1.1f;

    private Particles clods = null!;
    private Particles clouds = null!;
    private DaruzSnow? snow;

    protected override void Created()
    {
        clods = Spray("Kicked snow", Clods);
        clods.ConeAngle = 50;
        clods.Life = (0.5f, 1.1f);
        clods.Gravity = 1;
        clods.ColorOverLife = new((0, Color.White), (0.6f, Color.White.Fade(0.9f)), (1, Color.White.Fade(0)));

        clouds = Spray("Snow dust", Clouds);
        clouds.ConeAngle = 60;
        clouds.Life = (0.45f, 0.95f);
        clouds.Drag = 2.5f;
        clouds.SizeOverLife = new((0, 0.5f), (1, 1.7f));
        clouds.ColorOverLife = new((0, Color.White.Fade(0.6f)), (0.45f, Color.White.Fade(0.3f)), (1, Color.White.Fade(0)));     // thinner as they grow
    }

    private Particles Spray(string name, int each) => new SceneObject(name, Object).Add(new Particles
    {
        Materials = [SnowObjects.Dust],
        PlaysAtStart = false,
        Rate = 0,
        Max = Kicks * each,
        Emitter = Emitter.Cone,
        Radius = 0.2f,
    });

    /// <summary>An amount of 1 is what a running step of the father throws up.</summary>
    public void Throw(Vector3 from, Vector3 way, float amount = 1)
    {
        snow ??= Scenes.Find<DaruzSnow>();
        var lively = MathF.Min(amount, 1);      // what is kicked up gently also stays low
        clods.Speed = (SlowestClod * lively, FastestClod * lively);
        clods.Size = (SmallestClod, Maths.Lerp(SmallestClod, LargestClod, lively));
        clouds.Speed = (SlowestCloud * lively, FastestCloud * lively);
        clods.Object.Place(from, Rotation.Look(way));
        clouds.Object.Place(from + Vector3.Up * (CloudHeight * lively), Rotation.Look(way));
        clouds.Ground = snow.IfAlive?.TopAt(from) ?? from.Y;
        clouds.Size = (SmallestCloud * amount, LargestCloud * amount);
        clods.Emit((int)(Clods * amount));
        clouds.Emit((int)(Clouds * amount));
    }
}
