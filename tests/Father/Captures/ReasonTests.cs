using static Zumel.Escape.CarEscapeBeat;
using static Zumel.Tests.CaptureScenes;
using static Zumel.Tests.FireChores;
using static Zumel.Tests.Joyride;

namespace Zumel.Tests;

/// <summary>However his father gets hold of him, the boy reads what for, and nothing of an earlier time.</summary>
public sealed class ReasonTests : CarTests
{
    private static readonly Vector3 yard = new(-10.5f, 0, 8);

    [Theory]
    [InlineData("slap", Grievance.Mood)]
    [InlineData("slap", Grievance.SnowAtDoor)]
    [InlineData("wardrobe", Grievance.InWardrobe)]
    [InlineData("ladder", Grievance.OnLadder)]
    [InlineData("wrong tool", Grievance.WrongTool)]
    [InlineData("car", Grievance.InCar)]
    public void Caught(string how, Grievance why)
    {
        BeginAtTheCar();
        Dad.Reproach.Begin(Grievance.Refused);          // long ago
        var boy = new Chores(Game);
        switch (how)
        {
            case "slap":
                StandFather(yard, yard + Vector3.Forward);
                PutBoy(yard + Vector3.Forward * 4);
                Assert.True(Dad.ReceiveProvocation(Boy.Object, why: why));
                Game.Until(() => Dad.IsPursuingPlayer, within: 10);
                Dad.ReceiveSnowball(Boy.Object);            // too late to be the reason
                break;
            case "wardrobe":
                StandFather(yard, default);
                boy.FaceWardrobe();
                StandFather(InBoysRoom, AtWardrobe);
                Dad.aggressionRunSpeed = 1.2f;
                Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.InHouse));
                boy.RunIntoWardrobe(Game);
                break;
            case "ladder":
                StandFather(yard, default);
                boy.MendLadder(Game);
                boy.Use();
                StandFather(InHall, Rungs);
                Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.InHouse));
                break;
            case "wrong tool":
                StandFather(yard, yard + Vector3.Forward);
                PutBoy(yard + Vector3.Forward * 1.5f);
                Assert.True(Dad.PunishWrongGarageTool(Boy.Get<PlayerInventory>()));
                break;
            case "car":
                PutFatherInTheYard(new(40, 0, 2));
                Sit();
                pilot.TurnKey();
                break;
        }
        var isTold = how == "wrong tool";               // or he could have known before
        Game.Until(() =>
        {
            isTold |= Dad.Reproach.Why is not (Grievance.None or Grievance.Refused) && Reads(Dad.Reproach.Line);
            return Run.Captures == 1;
        }, within: 60);
        Assert.Equal((true, GrievanceWords.Lesson(why)), (isTold, Run.CaptureReason));
        Game.Until(() => Reads(Run.CaptureReason), within: 20);
    }

    private static bool Reads(string text) => Interface.Pages.Seen().Any(label => label.Text == text);

    [Fact]
    public void Put_out_of_the_parked_car_he_reads_that_his_father_needs_it()
    {
        BeginAtTheCar();
        Dad.Reproach.Begin(Grievance.Refused);
        Sit();
        SendToGarage(DadGarageTask.Engine);
        var told = new HashSet<string>();
        for (; Theft.CurrentBeat != ThrowDriver; Game.Frames(5)) told.UnionWith(Interface.Pages.Seen().Select(label => label.Text));
        AssertAllIsBack();
        Assert.True(Reads(GrievanceWords.Lesson(Grievance.InParkedCar)));
        Assert.Contains(GrievanceWords.Alarm(Grievance.InParkedCar), told);
        Assert.DoesNotContain(GrievanceWords.Alarm(Grievance.Refused), told);
        Assert.Equal(0, Run.Captures);
    }
}
