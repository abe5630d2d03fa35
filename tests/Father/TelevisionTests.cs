namespace Zumel.Tests;

public sealed class TelevisionTests : FatherTests
{
    private Vector3 InThePicture => Vector3.Lerp(Dad.Body.Position, Dad.televisionScreen!.Position, 0.5f) with { Y = Dad.Body.Position.Y };

    [Fact]
    public void He_watches_the_match_and_answers_the_commentator()
    {
        Begin();
        RestAt(DadActivityKind.Television);
        Assert.Equal("Отдыхает: Television", Dad.State);
        Assert.True(Dad.IsTelevisionSeatOccupied);
        var replies = Dad.activitySpeech[0].active.clips;
        Game.Until(() => Dad.Voice.IsSpeaking && replies.Contains(Dad.Voice.speechSource.Clip), within: 20);
        Game.Until(() => Dad.Mouth.mouthValue > 50, within: 2);
        Game.Until(() => Dad.Mouth.mouthValue == 0, within: 6);
    }

    [Fact]
    public void A_boy_in_the_picture_is_warned_and_then_chased()
    {
        Begin();
        RestAt(DadActivityKind.Television);
        var mood = Mood.Mood;
        PutBoy(InThePicture);
        Game.Seconds(0.3f);
        Assert.Equal("Возмущается: закрыли телевизор", Dad.State);
        Assert.True(Dad.Voice.IsSpeaking);

        PutBoy(InThePicture + Dad.Body.Right * 2);
        Game.Frames(2);
        Assert.Equal("Отдыхает: Television", Dad.State);
        Assert.False(Dad.aggressive);

        PutBoy(InThePicture);
        Game.Seconds(4.5f);
        Assert.False(Dad.aggressive);
        Game.Until(() => Dad.aggressive, within: 1);
        Assert.True(Mood.Mood < mood);
        Game.Until(() => Dad.slapSequenceActive, within: 10);
    }

    [Fact]
    public void On_Ghost_he_never_minds()
    {
        Begin(GameDifficulty.Ghost);
        RestAt(DadActivityKind.Television);
        PutBoy(InThePicture);
        Game.Seconds(8);
        Assert.False(Dad.aggressive);
        Assert.Equal("Отдыхает: Television", Dad.State);
    }
}
