using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

/// <summary>How the boy gets into the wardrobe, onto the ladder and down to his last life.</summary>
internal static class CaptureScenes
{
    public static readonly Vector3 InBoysRoom = new(9.6f, 0.72f, -14.6f);
    public static readonly Vector3 InHall = new(-4.2f, 0.72f, -18.6f);

    private static DadLeisureAI Dad => Scenes.Find<DadLeisureAI>()!;

    /// <summary>He stands there and does nothing until something comes over him.</summary>
    public static void StandFather(Vector3 place, Vector3 looksAt)
    {
        Dad.CancelActivityFlow();
        Dad.CleanupActivity();
        Assert.True(Dad.Body.agent.Warp(place));
        Dad.Body.StopAgent();
        Dad.Object.Rotation = Rotation.Look((looksAt - place).Flat);
    }

    public static void SetWardrobeDoors(bool open)
    {
        foreach (var leaf in Wardrobe.AllBelow<SearchableFurniturePart>()) leaf.SetOpen(open);
    }

    /// <summary>He opens it and stands before it.</summary>
    public static void FaceWardrobe(this Chores boy, float aside = 0)
    {
        SetWardrobeDoors(open: true);
        boy.Face(AtWardrobe + Vector3.Right * aside, Wardrobe.OpeningFloor + new Vector3(aside, 2, 0));
    }

    /// <summary>So many metres deep; then he turns round.</summary>
    public static void RunIntoWardrobe(this Chores boy, TestGame game, float deep = 1)
    {
        game.Hold(Key.W);
        game.Until(() => Vector3.Dot(Wardrobe.OpeningFloor - Controller.instance!.Object.Position, Wardrobe.Outward) > deep, within: 3);
        game.Release(Key.W);
        boy.LookAt(AtWardrobe + Vector3.Up * 2.3f);
    }

    public static void LeaveOneLife(TestGame game)
    {
        while (GameRunState.Active!.CompleteNonFinalCapture(GrievanceWords.Alarm(Grievance.Prank))) { }
        game.Seconds(7);                        // the notices
    }
}
