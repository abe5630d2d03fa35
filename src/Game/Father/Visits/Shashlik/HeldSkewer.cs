namespace Zumel.Leisure;

/// <summary>The skewer in his right fist. His hand is led to it on the brazier, and leads each piece of meat to his lips.</summary>
internal sealed class HeldSkewer(DadLeisureAI dad)
{
    public const float TakenAt = 0.5f;              // share of picking it up
    private const float BeforeLips = 0.03f;         // m to the middle of the piece that he bites

    private static readonly Vector3 grip = new Vector3(0, 0, -0.34f) * MealDishes.HeldScale;

    private readonly List<SceneObject> skewerPieces = [];      // from the tip on
    private PropPlace? onBrazier;
    private int skewerBiteIndex = -1;

    public int PieceCount => skewerPieces.Count;

    private PropPlace InFist
    {
        get
        {
            var pointing = dad.Arms.Knuckles(left: false);
            return PropPlace.With(grip, dad.Arms.Fist(left: false), Rotation.Look(pointing, dad.Arms.Fingers(left: false)));
        }
    }

    /// <summary>Makes it whole again.</summary>
    public void PrepareSkewer()
    {
        skewerPieces.Clear();
        while (dad.heldSkewer.IfAlive?.Find($"Piece{skewerPieces.Count + 1}") is { } piece)
        {
            piece.IsEnabled = true;
            skewerPieces.Add(piece);
        }
    }

    public void ReachFor(SceneObject? lying) => onBrazier = lying.Alive ? PropPlace.Of(lying) : null;
    public void GripSkewer() => dad.heldSkewer.IfAlive?.IsEnabled = true;
    public void Bite(int piece) => skewerBiteIndex = piece;
    public void BiteOff(int piece) => skewerPieces[piece].IfAlive?.IsEnabled = false;

    public void LetGo()
    {
        skewerBiteIndex = -1;
        dad.heldSkewer.IfAlive?.IsEnabled = false;
    }

    public void UpdateSkewerContact()
    {
        if (!dad.Is(DadBusy.Shashlik) || dad.heldSkewer is not { Alive: true } skewer) return;
        var held = InFist;
        var share = dad.Body.Progress;
        if (dad.Body.Shown == "ShashlikPickup" && onBrazier is { } lying)
        {
            // It turns about its own length on the way, instead of his wrist.
            var lifted = DadArms.Touch(share, TakenAt);
            var rolled = lying with { Rotation = Rotation.Look(lying.Rotation * Vector3.Forward, held.Rotation * Vector3.Up) };
            held = dad.Arms.MoveHand(left: false, held, rolled, lifted);
            held = held with { Rotation = Quaternion.Slerp(held.Rotation, lying.Rotation, lifted) };
        }
        else if (skewerBiteIndex >= 0)
        {
            var piece = skewerPieces[skewerBiteIndex].Need<MeshVisual>().Mesh!.Bounds.Center * MealDishes.HeldScale;
            var atLips = PropPlace.With(piece, dad.Body.Lips + dad.Body.Forward * BeforeLips, held.Rotation);
            held = dad.Arms.MoveHand(left: false, held, atLips, DadArms.During(share, 0.27f, 0.4f, 0.58f, 0.73f));
        }
        held.Put(skewer);
    }
}
