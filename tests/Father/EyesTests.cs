/*
 * Tests the eyes, lids and head of the figures by the angles of their bones. The first two tests
 * use the running game and compare how far the father's eyes and face turn to the boy, and when.
 * The last two place a single figure on a bare stage with LivingEyes and a camera, and step it at
 * 60 frames a second to follow its gaze and blinking. Aside serves for eyes and lids alike.
 */
namespace Zumel.Tests;

public sealed class EyesTests : FatherTests
{
    /// <summary>
    /// The angle in degrees between a bone and its rest pose, taken in the space of its parent, so
    /// that a turn of the head does not count as one of the eye.
    /// </summary>
    private static float Aside(Skeleton figure, Bone eye) =>
        Rotation.Angle(figure.Find(eye)!.LocalRotation, figure.RestRotation(figure.Find(eye)!));

    [Fact]
    public void His_eyes_find_the_boy_before_his_head_does()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 5));
        // Puts the boy 4 m off, 55 degrees to the side of where his body faces. It is done again
        // at each check, because he may turn and the angle must stay the same.
        void StandAside() =>
            Boy.Body.Position = Dad.Body.Position + Vector3.Transform(Dad.Body.Forward, Rotation.Euler(0, 55, 0)) * 4 + Vector3.Up * 0.1f;
        // Between face and body, seen from above, so nodding does not count.
        float HeadTurn() => Rotation.Angle((Dad.Body.FaceTurn * Vector3.Forward).Flat, Dad.Body.Forward);
        float EyeTurn() => Aside(Dad.animator!.Need<Skeleton>(), Bone.LeftEye);
        void Watch(double until) => Game.Until(() =>
        {
            StandAside();
            return Time.Now >= until;
        }, within: 2);

        Game.Until(() =>
        {
            StandAside();
            return Dad.Gaze.Watched != null;
        }, within: 60);
        var noticed = Time.Now;
        Watch(noticed + 0.12f);
        // After 0.12 s the eyes have gone ahead and the head has hardly begun. By 0.7 s it is the
        // other way round: the head carries most of the 55 degrees and the eyes have come back
        // towards the middle.
        Assert.True(EyeTurn() > 18 && HeadTurn() < 12, $"eyes {EyeTurn()}, head {HeadTurn()}");
        Watch(noticed + 0.7f);
        Assert.True(EyeTurn() < 18 && HeadTurn() > 35, $"eyes {EyeTurn()}, head {HeadTurn()}");
    }

    [Fact]
    public void Every_snowball_in_his_back_turns_his_face_to_the_boy_even_on_Ghost()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-10.5f, 0, 5));
        float HeadTurn() => Rotation.Angle((Dad.Body.FaceTurn * Vector3.Forward).Flat, Dad.Body.Forward);
        for (var time = 0; time < 2; time++)
        {
            PutBoy(Dad.Body.Position - Dad.Body.Forward * 6 + Dad.Body.Right);      // straight behind him either side is the nearer one
            // The face must be forward again first, or the second round would measure the turn
            // left over from the first.
            Game.Until(() => HeadTurn() < 15, within: 10);
            Dad.ReceiveSnowball(Boy.Object);
            Game.Seconds(0.8f);
            Assert.True(HeadTurn() > 85, $"{HeadTurn()}");       // one who stands behind him sees his profile
            Assert.False(Dad.IsAggressive);
        }
    }

    [Theory]
    [InlineData("father_winter")]
    [InlineData("father_house")]
    [InlineData("father_bath")]
    [InlineData("boy")]
    [InlineData("neighbour_plum")]
    [InlineData("neighbour_sky")]
    public void Every_figure_blinks_and_shows_whoever_stands_beside_him_more_than_the_white_of_an_eye(string model)
    {
        Game = new(new() { Draws = false });
        var figure = World.Models.Place(Scenes.Active.Create("Stage"), model, default, Quaternion.Identity)!;
        figure.Add<LivingEyes>();
        var bones = figure.Below<Skeleton>()!;
        var camera = Scenes.Active.Create("Eye");
        camera.Add(new Camera { Order = 1000 });
        camera.Position = new(14, 2, 0);        // to his right, too far off to be looked at
        Game.Seconds(1);

        const float dart = 6;
        // With the camera to the right, the right eye turns far outward while the left stays near
        // its rest, within the 6 degrees left for small darts.
        Assert.InRange(Aside(bones, Bone.RightEye), 24, 30);
        Assert.InRange(Aside(bones, Bone.LeftEye), 0, dart);

        var widest = 0f;
        // Seven seconds must hold at least one full blink. The widest angle shows that the lid
        // closed, the check after the loop that it opened again.
        for (var i = 0; i < 7 * 60; i++)
        {
            Game.Frames(1, 1 / 60f);
            widest = MathF.Max(widest, Aside(bones, Bone.LeftLid));
        }
        Assert.InRange(widest, 70, 90);
        Assert.InRange(Aside(bones, Bone.LeftLid), 0, dart);
    }

    [Fact]
    public void In_the_middle_of_a_threat_he_does_not_blink()
    {
        Game = new(new() { Draws = false });
        var figure = World.Models.Place(Scenes.Active.Create("Stage"), "santa", default, Quaternion.Identity)!;
        var eyes = figure.Add(new LivingEyes { Stares = true });
        var bones = figure.Below<Skeleton>()!;
        Scenes.Active.Create("Eye").Add(new Camera { Order = 1000 });
        // 40 degrees lies between an open lid, near 0, and the 70 to 90 of a full blink.
        bool IsShut() => Aside(bones, Bone.LeftLid) > 40;
        // Ten seconds are longer than the seven in which the figures above must have blinked.
        for (var i = 0; i < 10 * 60; i++)
        {
            Game.Frames(1, 1 / 60f);
            Assert.False(IsShut());
        }
        eyes.Stares = false;
        // The blink held back comes within a second once he stops staring, which also shows that
        // this figure can blink at all.
        Game.Until(IsShut, within: 1);
    }
}
