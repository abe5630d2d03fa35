namespace Zumel.Progression;

/// <summary>A postcard for each ending.</summary>
public sealed class EndingArtwork : Asset
{
    public const string Path = "EndingArtwork";

    public Sprite? expelled;
    public Sprite? bestMood;
    public Sprite? backGate;
    public Sprite? car;
    public Sprite? livingSnowman;

    [AtStart]
    private static void Define()
    {
        Resources.Define(Path, () => new EndingArtwork
        {
            expelled = Card("expelled"),
            bestMood = Card("best_mood"),
            backGate = Card("back_gate"),
            car = Card("car"),
            livingSnowman = Card("living_snowman"),
        });

        static Sprite? Card(string name) => Resources.Load<Sprite>("pictures/endings/" + name);
    }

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
