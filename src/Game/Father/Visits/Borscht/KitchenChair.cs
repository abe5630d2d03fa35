namespace Zumel.Leisure;

/// <summary>His chair at the kitchen table: it moves with him on it, or alone. It belongs where it stands when it is first used.</summary>
internal sealed class KitchenChair(DadLeisureAI dad, DadActivityStation station, SceneObject chair)
{
    private const float Travel = 0.95f;             // metres from the table
    private const float MoveSeconds = 0.7f;

    private readonly Vector3 rest = chair.Position;
    private readonly Quaternion mealChairRestRotation = chair.Rotation;

    private SceneObject Seat => station.pose!;

    /// <summary>Seated, he draws up to the table or pushes off from it.</summary>
    public Steps HomeChairSlide(bool inward, float seconds) => DadBody.Ease(seconds, share =>
    {
        var back = Travel * (inward ? 1 - share : share);
        chair.Position = rest - Seat.Forward * back;
        dad.Body.PlaceBefore(Seat, -back);
    });

    /// <summary>He pulls it out for himself, or puts it back as it stood.</summary>
    public Steps MoveChairOnly(bool outward)
    {
        var start = chair.Position;
        var turn = chair.Rotation;
        var (target, facing) = outward ? (rest - Seat.Forward * Travel, Seat.Rotation) : (rest, mealChairRestRotation);
        return DadBody.Ease(MoveSeconds, share => chair.Place(Vector3.Lerp(start, target, share), Quaternion.Slerp(turn, facing, share)));
    }
}
