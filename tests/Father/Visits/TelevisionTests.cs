namespace Zumel.Tests;

public sealed class TelevisionTests : FatherTests
{
    private const string Watching = "Отдыхает: Television", Indignant = "Возмущается: закрыли телевизор";

    private Vector3 InThePicture => Vector3.Lerp(Dad.Body.Position, Dad.televisionScreen!.Position, 0.5f) with { Y = Dad.Body.Position.Y };
    private Speaker Source(string name) => Dad.televisionScreen!.Find(name)!.Need<Speaker>();

    private void Watch(GameDifficulty difficulty = GameDifficulty.Normal)
    {
        Begin(difficulty);
        Mood.SetMood(70);
        RestAt(DadActivityKind.Television);
    }

    [Fact]
    public void He_answers_every_call_of_a_match_once_and_in_time()
    {
        Watch();
        Assert.True(Dad.IsWatchingTelevision && Dad.IsTelevisionSeatOccupied && Dad.televisionPicture!.IsActive);
        Dad.activityTimeLeft = 1000;
        var (commentator, replies) = (Source("TV Commentator"), Dad.SpeechFor(DadActivityKind.Television)!.active);
        var heard = new List<(SoundClip Call, string Reply, float BeforeEnd, bool Gestures)>();
        while (heard.Count < replies.clips.Length)
        {
            Game.Until(() => commentator.IsPlaying, within: 30);
            var (call, began) = (commentator.Clip!, Time.Now);
            Game.Until(() => Dad.Voice.SaysOneOf(replies), within: 8);
            Assert.Equal(call.Name, Dad.televisionPicture.CutScene?.Name);
            heard.Add((call, Dad.Voice.lastSpoken!.Name, call.Length - Time.Since(began), Dad.Body.Shown != "HouseTVRest"));
            Game.Until(() => !commentator.IsPlaying && Dad.Body.Shown == "HouseTVRest", within: 8);
        }

        Assert.Equal(12, heard.DistinctBy(h => h.Reply).Count());
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(FootballBroadcast.PlayType(pair.First.Call), FootballBroadcast.PlayType(pair.Second.Call)));
        Assert.Equal(3.89f, heard.Single(h => h.Call.Name == "Goal").BeforeEnd, 0.06f);
        Assert.Equal(-0.35f, heard.Single(h => h.Call.Name == "Win").BeforeEnd, 0.06f);
        Assert.Equal(["Break", "Win"], heard.Where(h => !h.Gestures).Select(h => h.Call.Name).Order());

        var inTheYard = Source("TV Stadium").Volume;
        PutBoy(InThePicture + Dad.Body.Right * 1.5f);
        Game.Seconds(0.5f);
        Assert.Equal(0.065f, inTheYard / Source("TV Stadium").Volume, 0.001f);

        Dad.activityTimeLeft = 0;
        Game.Until(() => !Dad.IsTelevisionSeatOccupied, within: 3);
        Assert.False(Source("TV Stadium").IsPlaying || Dad.televisionPicture.IsActive);
    }

    [Fact]
    public void Without_a_commentator_he_protests_once_before_he_gets_up()
    {
        Begin();
        Resources.Define<SoundClip>("sounds/FootballTV/Room", () => null!);
        RestAt(DadActivityKind.Television);
        Dad.activityTimeLeft = 0;
        Game.Until(() => Dad.matchShouts.Any(Dad.Voice.Says), within: 8);
        Assert.StartsWith("MatchProtest", Dad.Body.Shown);
        Game.Until(() => Dad.animator!.Expression("Angry") > 80, within: 1);        // the clip acts with his face, too
        Game.Until(() => Dad.State == "Встаёт", within: 3.5f);
    }

    [Fact]
    public void A_boy_in_the_picture_is_warned_and_then_chased()
    {
        Watch();
        var mood = Mood.Mood;
        PutBoy(InThePicture + Dad.Body.Right * 1.5f);
        Yard.Turn(Game, Rotation.Angles(Rotation.Look(-Dad.Body.Right)).Y, 0);
        StepIn(Key.W);
        var (entered, left) = (Time.Now, Dad.SecondsLeft);
        Game.Until(() => Dad.State == Indignant, within: 1);
        Assert.Equal(0.2f, Time.Since(entered), 0.045f);
        Assert.True(Dad.Voice.SaysOneOf(Dad.televisionWarnings));
        Game.Seconds(0.5f);
        Assert.Equal(Grievance.None, Dad.Reproach.Why);         // he may only pass by
        Game.Seconds(1.5f);
        Assert.True(Interface.Visitor.Reads("Ты заслонил вуне телевизор. Не стой перед экраном!"));
        Assert.Equal(left, Dad.SecondsLeft, 0.03f);

        Game.Hold(Key.W);
        Game.Seconds(0.7f);
        Game.Release(Key.W);
        Assert.Equal((Watching, 0f), (Dad.State, Dad.Television.View.televisionBlockedSeconds));

        StepIn(Key.S);
        entered = Time.Now;
        Game.Until(() => Dad.IsAggressive, within: 6);
        Assert.Equal(5, Time.Since(entered), 0.045f);
        Assert.True(Mood.Mood < mood);
        Game.Until(() => Dad.State == "Злится: встаёт", within: 0.1f);
        Game.Until(() => Dad.IsSlapping, within: 10);

        void StepIn(Key key)
        {
            Game.Hold(key);
            Game.Until(() => Dad.Television.View.televisionBlockedSeconds > 0, within: 2);
            Game.Release(key);
        }
    }

    [Fact]
    public void Slapped_for_it_the_boy_lands_in_the_picture_and_has_the_time_to_step_aside()
    {
        Watch();
        Dad.activityTimeLeft = 1000;
        PutBoy(InThePicture);
        Game.Until(() => Run.RemainingLives == 2, within: 20);
        Game.Until(() => Dad.Television.View.televisionBlocked, within: 15);
        Game.Seconds(1.2f);
        Assert.Equal((true, Watching), (Dad.Television.View.televisionBlocked, Dad.State));
        Game.Until(() => Dad.State == Indignant, within: 1);
    }

    [Theory]
    [InlineData(0.5f, 0.3f, 2.5f, true)]
    [InlineData(0.5f, 0.4f, 2.5f, false)]       // beside the line
    [InlineData(0.05f, 0, 2.5f, false)]         // at his knees
    [InlineData(1.05f, 0, 2.5f, false)]         // behind the set
    [InlineData(0.5f, 0, 1.5f, false)]          // he looks over it
    public void Only_a_body_on_his_line_of_sight_is_in_the_way(float share, float aside, float height, bool blocks)
    {
        Game = new(new() { Draws = false });
        var body = new Bounds(new(aside, height / 2, 8 * share), new(0.6f, height, 0.6f));
        Assert.Equal(blocks, TelevisionView.BodyBlocksTelevision(new(0, 2, 0), new(0, 1.8f, 8), body, 0.36f));
    }

    [Fact]
    public void A_cushion_he_sat_on_dawns_on_him_once_he_has_settled()
    {
        Begin();
        Dad.RequestActivity(DadActivityKind.Television);
        Game.Until(() => Dad.State == "Садится на диван", within: 60);
        Dad.ReactToWhoopeeCushion();
        Assert.False(Dad.Voice.SaysOneOf(Dad.cushionReactions));
        Game.Until(() => Dad.IsWatchingTelevision, within: 3);
        Assert.True(Dad.Voice.SaysOneOf(Dad.cushionReactions));
        var place = Boy.Body.Position;
        PutBoy(InThePicture);
        Assert.Equal(0, Dad.Television.View.televisionBlockedSeconds);      // he has other worries
        PutBoy(place);
        Game.Seconds(2.9f);
        Assert.True(Dad.TelevisionWarningOwnsAttention);
        Game.Seconds(0.2f);
        Assert.False(Dad.TelevisionWarningOwnsAttention);
    }

    [Fact]
    public void On_Ghost_he_never_minds()
    {
        Watch(GameDifficulty.Ghost);
        PutBoy(InThePicture);
        Game.Seconds(8);
        Assert.False(Dad.IsAggressive);
        Assert.Equal(Watching, Dad.State);
    }
}
