namespace Zumel.Leisure;

/// <summary>What the scene gives him for his shashlik.</summary>
public partial class DadLeisureAI
{
    public SceneObject? heldSkewer;                     // its pieces of meat are named Piece1, Piece2...
    public float grillCheckDelay = 90;                  // s into his day, from when he comes to look at an unlit brazier
    public SoundClip? missingGrillShout;                // when the bank of such lines is empty
    public SoundClip? burntGrillShout;                  // the same

    internal ShashlikVisit Shashlik => field ??= new(this);
}
