namespace Zumel.Interaction;

// When the boy means the ladder: he is near, and looks at it or at the hatch.
public partial class AtticLadder
{
    private const string FrameName = "Hatch_Frame";
    private const float HatchAimHeight = 0.6f;  // m above and below the hatch
    private const float BeforeHatch = 0.06f;    // m: what is nearer than this hides it
    private const float LevelLook = 0.01f;      // up component of a look that never meets the hatch

    public float hatchAimPadding = 0.3f;        // m

    private readonly HashSet<Shape> focusColliders = [];
    private AtticUseTarget? sharedTarget;
    private PlayerInventory? sharedInventory;
    private AtticLadderFocus? wholeLadderFocus;
    private AtticLadderPrompt? prompt;

    public bool HasInteractionPrompt => prompt is { IsShown: true };

    private void SetUpAim()
    {
        wholeLadderFocus = Get<AtticLadderFocus>();
        focusColliders.UnionWith(hatchLeaf.AllBelow<Shape>(inactiveToo: true));
        focusColliders.UnionWith(AllBelow<Shape>(inactiveToo: true).Where(shape => shape.Name.Contains(FrameName)));
        BindSharedInteraction();
    }

    public void BindSharedInteraction()
    {
        if (sharedTarget.Alive) return;
        sharedTarget = Below<AtticUseTarget>(inactiveToo: true) ?? new SceneObject("Attic hand interaction", Object).Add<AtticUseTarget>();
        sharedTarget.ladder = this;
    }

    /// <summary>Of the nearest ladder that he could climb now.</summary>
    public static bool TryGetHandTarget(Controller? player, Camera? camera, out InventoryUseTarget? target, out float distance)
    {
        target = null;
        distance = float.PositiveInfinity;
        foreach (var ladder in enabledLadders)
        {
            if (!ladder.IsOpenTo(player) || !ladder.AimDistance(player!, camera, out var away) || away >= distance) continue;
            ladder.BindSharedInteraction();
            target = ladder.sharedTarget;
            distance = away;
        }
        return target != null;
    }

    public bool IsWithinInteractionArea(Controller? player) =>
        IsActive && player is { Alive: true, AcceptsGameplayInput: true } && Time.Scale > 0 && InRange(player.Capsule, out _);

    private bool IsOpenTo(Controller? player) => !NeedsRepair && !IsOccupied && IsWithinInteractionArea(player);

    public bool CanInteract(Controller? player) => IsOpenTo(player) && IsHatchInView(player!, player!.Below<Camera>());

    public bool IsHatchInView(Controller player, Camera? camera) => AimDistance(player, camera, out _);

    public bool AimDistance(Controller player, Camera? camera, out float distance)
    {
        if (AimAtLadderBody(player, camera, out distance)) return true;
        if (!camera.Alive || !HatchBounds(out var box)) return false;
        var ray = camera.CenterRay();
        if (MathF.Abs(ray.Direction.Y) < LevelLook) return false;
        distance = (box.Center.Y - ray.From.Y) / ray.Direction.Y;
        if (distance < 0 || distance > interactionReach || !box.Contains(ray.From + ray.Direction * distance)) return false;

        foreach (var hit in Along(ray))
        {
            if (focusColliders.Contains(hit.Shape)) return true;
            if (!Passes(hit.Shape, player)) return hit.Distance >= distance - BeforeHatch || box.Contains(hit.Point);
        }
        return true;
    }

    public bool AimAtLadderBody(Controller player, Camera? camera, out float distance)
    {
        distance = 0;
        if (!camera.Alive || NeedsRepair) return false;
        if (wholeLadderFocus.Alive && wholeLadderFocus.IsAimedBy(player, camera, out distance)) return true;
        foreach (var hit in Along(camera.CenterRay()))
        {
            if (player.IsOwn(hit.Shape)) continue;
            distance = hit.Distance;
            return hit.Shape.Object.IsBelow(Object);
        }
        return false;
    }

    private ReadOnlySpan<Hit> Along(Ray ray) => Physics.CastRay(ray.From, ray.Direction, interactionReach);

    /// <summary>Round the frame of the hatch or, without one, round its leaf.</summary>
    public bool HatchBounds(out Bounds box)
    {
        var found = FocusBounds(FrameName) ?? FocusBounds("");
        var padding = new Vector3(hatchAimPadding, HatchAimHeight, hatchAimPadding);
        box = found is { } tight ? new(tight.Center, tight.Size + 2 * padding) : default;
        return found != null;
    }

    private Bounds? FocusBounds(string named)
    {
        Bounds? all = null;
        foreach (var shape in focusColliders)
        {
            if (!shape.IsActive || !shape.Name.Contains(named)) continue;
            var grown = all ?? shape.Bounds;
            grown.Include(shape.Bounds);
            all = grown;
        }
        return all;
    }

    public bool UsesSharedInventory(Controller player)
    {
        if (!sharedInventory.Alive) sharedInventory = Scenes.Find<PlayerInventory>(inactiveToo: true);
        return sharedInventory?.View?.Above<Controller>() == player;
    }

    /// <summary>Without an inventory to offer the climb, the ladder does so itself.</summary>
    private void ShowPrompt(Controller? player)
    {
        if (player == null || UsesSharedInventory(player) || !CanInteract(player))
        {
            prompt?.Hide();
            return;
        }
        prompt ??= new(Object, () => TryInteract(Controller.instance));
        prompt.Show(IsPlayerAbove(player), player.UsesTouchControls);
        if (!player.UsesTouchControls && Input.IsMouseLocked && Input.Take(Key.E)) TryInteract(player);
    }
}
