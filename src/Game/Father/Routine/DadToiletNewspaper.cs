/*
 * Holds the sheet between his hands in each late frame: Grip finds a point in either hand, and the
 * sheet is centred near their middle, turned to face along his body and stretched to their
 * distance.
 */
namespace Zumel.Leisure;

/// <summary>A newspaper, stretched between his thumbs.</summary>
[Order(100)]
public class DadToiletNewspaper : Component
{
    private const float SheetWidth = 1.02f;

    public Motion? actor;
    public SceneObject? body;

    protected override void LateFrame()
    {
        // If the body, skeleton or a finger bone is missing, the sheet stays as it was last
        // placed.
        if (!body.Alive || actor.IfAlive?.Get<Skeleton>() is not { } hands) return;
        if (Grip(hands, left: true) is not { } left || Grip(hands, left: false) is not { } right) return;
        var across = (right - left).Normalized;
        var page = (body.Forward * 0.9f - Vector3.Up * 0.45f).Along(across).Normalized;
        var turn = Rotation.Look(page, Vector3.Cross(page, across));
        Object.Place((left + right) / 2 + turn * (Vector3.Up * 0.2f - Vector3.Forward * 0.032f), turn);
        // Grips 0.51 m apart give half the width.
        Object.LocalScale = new(Vector3.Distance(left, right) / SheetWidth, 1, 1);
    }

    public static Vector3? Grip(Skeleton hands, bool left) =>
        hands.Find(left ? Bone.LeftThumb3 : Bone.RightThumb3) is { } thumb && hands.Find(left ? Bone.LeftIndex3 : Bone.RightIndex3) is { } index
            ? (thumb.Position + index.Position) / 2 : null;
}
