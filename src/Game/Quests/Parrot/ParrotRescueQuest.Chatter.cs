namespace Zumel.Quests.ParrotSpell;

// The parrot talks whenever it sees the boy up in the attic.
public partial class ParrotRescueQuest
{
    private const float BelowLanding = 0.85f;       // m: with his feet higher than this he is upstairs
    private const float GreetingDelay = 0.45f;      // s

    private AtticLadder? ladder;
    private Speaker? voice;
    private List<SoundClip>? chatter;
    private int lastLine = -1;
    private double nextLine;
    private bool upstairs;

    protected override void FirstFrame()
    {
        ladder = Scenes.Find<AtticLadder>(inactiveToo: true);
        if (bird.Alive && ladder != null) voice = bird.Add(new Speaker { Near = 2, Far = 16, Volume = 0.62f });
    }

    protected override void Disabled() => Hush();

    protected override void Frame()
    {
        if (!voice.Alive || !ladder.Alive) return;
        if (ladder.AtticVisitor is not { Alive: true } visitor || !IsUpstairs(visitor))
        {
            if (upstairs) Hush();
            return;
        }
        if (!upstairs) nextLine = Time.Now + GreetingDelay;
        upstairs = true;
        if (Time.Scale <= 0 || Time.Now < nextLine || voice.IsPlaying) return;
        nextLine = Time.Now + MomentSeconds;
        if (Sees(visitor)) SayLine(voice);
    }

    private bool IsUpstairs(Controller visitor) => visitor is { Capsule.IsEnabled: true, IsAutomaticTraversal: false, IsInCinematic: false }
        && visitor.Capsule.Bounds.Min.Y >= ladder!.LandingPosition.Y - BelowLanding;

    private bool Sees(Controller visitor)
    {
        foreach (var hit in Physics.Between(carrySocket.Position, visitor.Capsule.Bounds.Center))
            if (!hit.Shape.Object.IsBelow(Object) && !visitor.IsOwn(hit.Shape)) return false;
        return true;
    }

    /// <summary>Any line but the last one.</summary>
    private void SayLine(Speaker beak)
    {
        chatter ??= Resources.LoadAll<SoundClip>("sounds/AtticMacaw");
        var count = chatter.Count;
        if (count == 0) return;
        lastLine = lastLine < 0 ? Dice.Game.Range(0, count) : (lastLine + Dice.Game.Range(1, count)) % count;
        beak.Clip = chatter[lastLine];
        beak.Play();
        nextLine = Time.Now + Dice.Game.Range(9.5f, 10.5f);
    }

    private void Hush()
    {
        voice.IfAlive?.Stop();
        upstairs = false;
    }
}
