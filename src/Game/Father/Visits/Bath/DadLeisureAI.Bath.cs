namespace Zumel.Leisure;

/// <summary>What the scene gives him for the bath.</summary>
public partial class DadLeisureAI
{
    public SceneObject? heldWhisk;
    public float bathDanceChance = 0.5f;
    public float bathDanceForwardDistance = 1.6f;       // m before his seat
    public DadPhraseBank bathDanceSpeech = new();
    public SoundClip[] bathDanceSounds = [];
    public float bathDanceVolume = 0.75f;
    public float bathDoorOpenDistance = 2.5f;           // m along his way
    public float bathDoorPassClearance = 0.75f;         // m behind a door, where he shuts it

    internal BathVisit Bath => field ??= new(this);
    internal BathDoorPassage BathDoors => field ??= new(this);

    /// <summary>Whether the visit goes on. A cold bath makes him cross.</summary>
    public bool InspectBathOnArrival(BathClimate? climate) => Bath.InspectBathOnArrival(climate);
}
