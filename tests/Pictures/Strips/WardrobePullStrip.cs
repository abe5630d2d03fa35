using static Zumel.Tests.CaptureScenes;
using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Pictures;

/// <summary>The boy is fetched out of the wardrobe.</summary>
internal sealed class WardrobePullStrip(bool fromSide) : Strip
{
    protected override void Play()
    {
        Begin();
        var boy = new Chores(Game);
        StandFather(new(-10.5f, 0, 8), default);
        boy.FaceWardrobe();
        StandFather(InBoysRoom, AtWardrobe);
        boy.RunIntoWardrobe(Game);
        SetWardrobeDoors(open: false);
        Game.Until(() => Dad.Is(DadBusy.WardrobeCapture));
        if (fromSide) Watch(new(13, 3.2f, -15.2f), new(10.6f, 2.4f, -17.9f), 60);
        Game.Seconds(0.3f);
        Shoot(9, 0.48f);
        ShootAt("AggressiveSlap", 0.3f);
        Game.Until(() => Dad.State == "После пощёчины: игрок поднимается");
        Shoot(2, 1);
    }
}
