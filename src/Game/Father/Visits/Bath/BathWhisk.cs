namespace Zumel.Leisure;

/// <summary>The birch whisk: on the bench or in his right fist, and for a blink on its way between the two.</summary>
internal sealed class BathWhisk(DadLeisureAI dad)
{
    private const float Scale = 1.2f;
    private const float HandleHeight = 0.545f;          // m up the model
    private const float PassSeconds = 0.2f;

    private static readonly Quaternion upsideDown = Rotation.Euler(0, 0, 180);      // its leaves are on the side of his thumb

    private PropPlace parked;
    private PropPlace held;
    private float inFist;                               // 0 on the bench, 1 in his fist

    public bool bathWhiskHeld { get; private set; }

    public void Take() => bathWhiskHeld = true;
    public void LetGo() => bathWhiskHeld = false;

    /// <summary>At once onto its place beside this seat.</summary>
    public void ParkBathWhisk(SceneObject seat, BathPlacement placement)
    {
        parked = new(seat.PointToWorld(placement.parkedGrip), Rotation.Look(Vector3.Up, -seat.Right));
        bathWhiskHeld = false;
        inFist = 0;
        Lay(parked.Position, parked.Rotation);
    }

    public void UpdateBathWhisk()
    {
        if (!bathWhiskHeld && inFist == 0) return;
        if (bathWhiskHeld) held = new(dad.Arms.Fist(left: false), dad.Arms.HandleRotation * upsideDown);
        inFist = Maths.Towards(inFist, bathWhiskHeld ? 1 : 0, Time.Delta / PassSeconds);
        var share = Maths.Smooth(inFist);
        Lay(Vector3.Lerp(parked.Position, held.Position, share), Quaternion.Slerp(parked.Rotation, held.Rotation, share));
    }

    private void Lay(Vector3 grip, Quaternion rotation)
    {
        if (dad.heldWhisk is not { Alive: true } whisk) return;
        whisk.Place(grip - rotation * Vector3.Up * (HandleHeight * Scale), rotation);
        whisk.LocalScale = new(Scale);
    }
}
