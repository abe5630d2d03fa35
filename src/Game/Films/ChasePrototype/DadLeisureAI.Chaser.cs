namespace Zumel.Leisure;

public partial class DadLeisureAI
{
    /// <summary>A plain chaser on the same object gives way, and leaves him whom it chased, its voice and its phrases.</summary>
    private void ReplaceChaser()
    {
        if (Get<DadChaseAI>() is not { } chaser) return;
        chaser.IsEnabled = false;
        reactionPlayer ??= chaser.player;
        if (chaser.chaseVoice.Alive) Voice.Adopt(chaser.chaseVoice);

        SoundClip[] phrases = [.. chaser.chasePhrases.OfType<SoundClip>()];
        if (angrySpeech.clips.Length == 0) angrySpeech.clips = phrases;
        if (criticalReactions.clips.Length == 0) criticalReactions.clips = phrases;
    }
}
