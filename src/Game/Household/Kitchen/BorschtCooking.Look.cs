namespace Zumel.Survival;

// What is seen and heard of the pot's contents, and where a bucket pours into it.
public partial class BorschtCooking
{
    private const float AboveWater = 0.04f;     // m: where poured and thrown things land
    private const float PlopVolume = 0.82f;
    private const float LowestPlop = 0.91f;     // pitch
    private const float HighestPlop = 1.06f;

    public SceneObject[] soupVisuals = [];
    public SceneObject waterVisual = null!;
    public SceneObject contentsRoot = null!;

    /// <summary>One for each ingredient; its children appear one by one.</summary>
    public SceneObject[] ingredientVisuals = [];
    public Vector3 dryContentsPosition;
    public Vector3 wetContentsPosition;         // they float
    public Visual rim = null!;

    public Speaker? soupAudio;
    public SoundClip? ingredientSplash;
    public SoundClip? ingredientKnock;          // into a pot without water

    public Vector3 bucketPourLocalOffset = new(0, 0.16f, 0);
    public float bucketPourTilt = 75;           // degrees
    public float bucketPourYaw;                 // degrees

    public Vector3 WaterPourPoint => waterVisual.Position + Vector3.Up * AboveWater;
    public Bounds PourRimBounds => rim.Bounds;
    public Vector3 BucketPourLip => WaterPourPoint with { Y = PourRimBounds.Max.Y } + Object.VectorToWorld(bucketPourLocalOffset);

    public bool HasWater => added[Water] > 0;

    /// <summary>Also while the father eats the last of a spoiled one.</summary>
    public bool ShowsSoup => servings > 0 || taintedReserved;

    protected override void Created() => Refresh();

    private void Refresh()
    {
        station.IfAlive?.foodReady = servings > 0 && !prankLocked;
        foreach (var soup in soupVisuals) soup.IsEnabled = ShowsSoup;
        waterVisual.IsEnabled = HasWater && !ShowsSoup;

        var level = HasWater ? wetContentsPosition : dryContentsPosition;
        if (contentsRoot.LocalPosition != level) contentsRoot.LocalPosition = level;
        for (var i = 0; i < ingredientVisuals.Length; i++) ShowPieces(ingredientVisuals[i], ShowsSoup ? 0 : Added(i), Required(i));
    }

    private static void ShowPieces(SceneObject ingredient, int count, int required)
    {
        ingredient.IsEnabled = count > 0;
        var pieces = ingredient.Children;
        for (var i = 0; i < pieces.Count; i++) pieces[i].IsEnabled = i * required < count * pieces.Count;
    }

    private void Plop()
    {
        if (!soupAudio.Alive) return;
        soupAudio.Pitch = Dice.Game.Range(LowestPlop, HighestPlop);
        soupAudio.PlayOnce(HasWater ? ingredientSplash : ingredientKnock, PlopVolume);
    }
}
