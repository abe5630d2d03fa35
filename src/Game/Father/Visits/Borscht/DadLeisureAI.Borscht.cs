namespace Zumel.Leisure;

/// <summary>What the scene gives him for his borscht.</summary>
public partial class DadLeisureAI
{
    public SceneObject? mealPot;
    public SceneObject? heldPlate;
    public SceneObject? heldLadle;
    public SceneObject? heldSpoon;
    public SceneObject? kitchenChair;
    public float soupBiteMouthOpen = 75;
    public SoundClip? missingSoupShout;                 // when the bank of such lines is empty

    internal BorschtCooking? CareSoup => mealPot.IfAlive?.Get<BorschtCooking>();
    internal BorschtVisit Borscht => field ??= new(this);
}
