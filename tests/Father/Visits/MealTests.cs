namespace Zumel.Tests;

/// <summary>What the tests of his two meals share.</summary>
public abstract class MealTests : FatherTests
{
    private const float LongestLeap = 0.2f;     // m in a frame
    private const float GoodMood = 75;          // a meal on top of it must not win the run

    /// <summary>Plays until then. Neither he nor any of these things may leap on the way.</summary>
    protected void Follow(Func<bool> until, params SceneObject[] things)
    {
        var began = Time.Now;
        while (!until())
        {
            var head = Dad.Eye;
            var places = Array.ConvertAll(things, thing => thing.IsEnabled ? thing.Position : (Vector3?)null);
            Game.Frames();
            Assert.True(Time.Since(began) < 120, $"He stays at \"{Dad.State}\".");
            Assert.True(Vector3.Distance(head, Dad.Eye) < 2 * LongestLeap, $"He leaps at \"{Dad.State}\".");
            for (var i = 0; i < things.Length; i++)
                if (places[i] is { } before && Vector3.Distance(before, things[i].Position) > LongestLeap)
                    Assert.Fail($"{things[i].Name} leaps at {Dad.Body.Progress:0.00} of {Dad.Body.Shown}.");
        }
    }

    protected bool IsAt(string clip, float share) => Dad.Body.Shown == clip && Dad.Body.Progress >= share;

    protected void StompsAndGivesChase(string reason)
    {
        Game.Until(() => Dad.State == reason, within: 120);
        var began = Time.Now;
        Assert.True(Dad.Voice.IsSpeaking && Dad.Body.Shown == "AngryStomp");
        Game.Frames(2);
        Assert.Contains(Interface.Pages.Seen(), label => label.Text == Dad.Reproach.Line);      // with time to get away
        Game.Until(() => Dad.IsAggressive);
        Assert.Equal(3, Time.Since(began), 0.1f);
    }

    /// <summary>A hundred hits, requests, pauses, slow frames and switch-offs at random moments of a visit.</summary>
    protected void DisturbAtRandom(DadActivityKind kind, float longestVisit, Func<int> refill, Func<int> portions, Action isTidy)
    {
        var dice = new Dice(1);
        for (var i = 0; i < 100; i++)
        {
            var before = refill();
            Mood.SetMood(GoodMood);
            Dad.RequestActivity(kind);
            Game.Until(() => Dad.Schedule.requested == null && Dad.CurrentActivity == kind, within: 30);
            var completed = Dad.CompletedActivityVersion;
            var moment = Time.Now + dice.Range(0, longestVisit);
            Game.Until(() => Time.Now >= moment || Dad.CompletedActivityVersion > completed, within: longestVisit + 1);

            var disturbance = dice.Range(0, 5);
            if (disturbance == 0) Dad.ReceiveSnowball(Boy.Object);
            if (disturbance == 1) Dad.TestTV();
            if (disturbance == 2) Game.Frames(3, 0.5f);
            if (disturbance == 3) Pause();
            if (disturbance < 4) Game.Until(() => Dad.Anger.chasing || Dad.CurrentActivity != kind || !Dad.HasCurrentActivity, within: 60);
            if (disturbance == 0) Game.Seconds(0.8f);
            else Dad.IsEnabled = false;
            isTidy();
            Assert.InRange(before - portions(), 0, 1);
            Dad.IsEnabled = false;
            Dad.IsEnabled = true;
        }
    }

    private void Pause()
    {
        Time.Scale = 0;
        Game.Frames();
        var hand = Dad.Arms.Palm(left: false);
        Game.Frames(10);
        Assert.True(Vector3.Distance(hand, Dad.Arms.Palm(left: false)) < 0.005f, $"He moves in the pause at \"{Dad.State}\".");
        Time.Scale = 1;
    }

    /// <summary>Hits him in each step of a visit in turn, until one visit gets to its end.</summary>
    protected void HitInEveryStep(DadActivityKind kind, int leastSteps, Action prepare, Action isTidy)
    {
        var hit = new HashSet<string>();
        while (true)
        {
            prepare();
            Mood.SetMood(GoodMood);
            Dad.RequestActivity(kind);
            Game.Until(() => Dad.Schedule.requested == null && Dad.CurrentActivity == kind, within: 30);
            var completed = Dad.CompletedActivityVersion;
            Game.Until(() => Dad.CompletedActivityVersion > completed || hit.Add(Dad.State), within: 60);
            if (Dad.CompletedActivityVersion > completed) break;

            var step = Dad.State;
            Game.Seconds(0.4f);
            Dad.ReceiveSnowball(Boy.Object);
            Follow(() => Dad.Anger.chasing);
            Assert.False(Dad.Body.Seated, step);
            Game.Seconds(0.8f);
            isTidy();
            Dad.Anger.CalmDown();
        }
        Assert.True(hit.Count >= leastSteps, string.Join(", ", hit));
    }
}
