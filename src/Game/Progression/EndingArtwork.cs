namespace Zumel.Progression;

/// <summary>A picture for each ending.</summary>
public sealed class EndingArtwork : Asset
{
    public Sprite? expelled, bestMood, backGate, car, livingSnowman;

    public Sprite? For(EndingId id) => id switch
    {
        EndingId.Expelled => expelled,
        EndingId.BestMood => bestMood,
        EndingId.BackGate => backGate,
        EndingId.Car => car,
        EndingId.LivingSnowman => livingSnowman,
        _ => null,
    };
}
