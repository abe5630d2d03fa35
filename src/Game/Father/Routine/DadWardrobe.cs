/*
 * Keeps his outfit, the figure shown and the clothes on the racks in step. EnsureWardrobeFor works
 * out what a station calls for and changes through winter clothes where needed; ChangeAtWardrobe
 * finds a stand, walks there and swaps figures during the motion by SetOutfit, which also works on
 * the spot. The outcome is left in wardrobeReady, which the schedule reads before it starts a
 * visit. InitializeWardrobe comes first, as it hides the figures and shows the winter one.
 */
namespace Zumel.Leisure;

/// <summary>What he wears: each outfit is a figure of its own, one of them is shown. He changes at the coat racks.</summary>
internal sealed class DadWardrobe(DadLeisureAI dad)
{
    /// <summary>
    /// The swap comes about 1.6 s into the motion.
    /// </summary>
    private const float ChangeSeconds = 2.2f, SwapAt = 0.72f;
    private const float NearestStand = 1.15f, SampleReach = 0.55f, LargestMiss = 0.35f, ClearOfRack = 0.65f;
    /// <summary>
    /// Together they give 15 spots to try before a rack, in metres from its middle.
    /// </summary>
    private static readonly float[] distances = [NearestStand, NearestStand + 0.3f, NearestStand + 0.6f], sides = [0, -0.35f, 0.35f, -0.7f, 0.7f];

    private readonly Shape[] near = new Shape[32];
    private readonly WalkPath path = new();

    /// <summary>Whether he wears what the last change was for.</summary>
    public bool wardrobeReady { get; private set; }

    private bool IsCostumed => dad.Get<ZumelSkinSwitcher>() is { IsCostumeSelected: true };

    /// <summary>
    /// Must run before the winter figure is the shown one: SetOutfit enables a figure only if it
    /// differs from dad.animator, so otherwise the figure would stay hidden.
    /// </summary>
    public void InitializeWardrobe()
    {
        foreach (var figure in Figures) figure.Object.IsEnabled = false;
        SetOutfit(DadOutfit.Winter, preservePose: false);
    }

    private IEnumerable<Motion> Figures
    {
        get
        {
            if (dad.winterAnimator.Alive) yield return dad.winterAnimator;
            if (dad.summerAnimator.Alive) yield return dad.summerAnimator;
            if (dad.bathAnimator.Alive) yield return dad.bathAnimator;
        }
    }

    /// <summary>Changes on the spot, in the middle of whatever he does.</summary>
    public bool SetOutfit(DadOutfit outfit, bool preservePose = true)
    {
        var figure = outfit switch
        {
            DadOutfit.Bath => dad.bathAnimator,
            DadOutfit.House when !IsCostumed => dad.summerAnimator,
            _ => dad.winterAnimator,                // costumes are drawn on this one
        };
        // Without a figure nothing changes: he keeps the old outfit and the caller gets false.
        if (!figure.Alive)
        {
            dad.lastNavigationError = $"Не назначена модель одежды: {outfit}";
            return false;
        }

        var former = dad.animator;
        // Equal when he goes between winter and house clothes in a costume: the figure stays,
        // while CurrentOutfit below still changes.
        if (figure != former)
        {
            foreach (var other in Figures) other.Object.IsEnabled = other == figure;
            figure.Graph ??= dad.activityController;
            // Copying the old figure's state lets a change in mid-motion go on from the same pose;
            // otherwise he starts from Locomotion.
            if (preservePose && former != null) figure.CopyFrom(former);
            else figure.Play("Locomotion");
            figure.Apply();
            dad.animator = figure;
        }
        dad.CurrentOutfit = outfit;
        // In a costume nothing is taken off at the house, so nothing hangs there.
        dad.houseHangingClothes.IfAlive?.IsEnabled = outfit == DadOutfit.House && !IsCostumed;
        dad.bathHangingClothes.IfAlive?.IsEnabled = outfit == DadOutfit.Bath;
        return true;
    }

    /// <summary>
    /// Winter clothes lie between the other outfits: from house to bath he first dresses at the
    /// house rack, then undresses at the bath. The time limit applies to each change's walk by
    /// itself.
    /// </summary>
    public Steps EnsureWardrobeFor(DadActivityStation station, float within)
    {
        var wanted = station.activity switch
        {
            DadActivityKind.Television or DadActivityKind.LaptopTanks or DadActivityKind.Borscht => DadOutfit.House,
            DadActivityKind.Bath => DadOutfit.Bath,
            _ => DadOutfit.Winter,
        };
        wardrobeReady = dad.CurrentOutfit == wanted;
        if (wardrobeReady) yield break;

        if (dad.CurrentOutfit != DadOutfit.Winter) yield return Wait.For(ChangeAtWardrobe(dad.CurrentOutfit == DadOutfit.House, DadOutfit.Winter, within));
        else wardrobeReady = true;
        // Skipped if the first change failed, so wardrobeReady stays false and the visit isn't
        // begun.
        if (wardrobeReady && wanted != DadOutfit.Winter) yield return Wait.For(ChangeAtWardrobe(wanted == DadOutfit.House, wanted, within));
    }

    /// <summary>Goes to the rack where these clothes hang, or the ones he wears belong, and changes there.</summary>
    public Steps ChangeAtWardrobe(bool house, DadOutfit next, float within)
    {
        // Stays false on each early exit below, and lets the swap in the motion happen once.
        wardrobeReady = false;
        var atBath = !house;
        // At the house a costume needs no rack, so the outfit changes where he stands.
        if (!atBath && IsCostumed)
        {
            wardrobeReady = SetOutfit(next);
            yield break;
        }
        var rack = atBath ? dad.bathCoatRack : dad.houseCoatRack;
        if (!rack.Alive)
        {
            dad.lastNavigationError = "Не найдена вешалка или дочерняя одежда: " + (atBath ? "баня" : "дом");
            yield break;
        }
        if (!FindStand(rack, atBath, out var stand, out var facing))
        {
            dad.lastNavigationError = "Нет свободного подхода к вешалке: " + rack.Name;
            yield break;
        }

        var isDressing = next == DadOutfit.Winter;
        dad.Now(DadPhase.Walking, isDressing ? "Идёт за одеждой к вешалке" : "Идёт переодеваться у вешалки");
        yield return Wait.For(dad.Walk.Move(stand, within));
        if (!dad.Walk.arrived) yield break;

        yield return Wait.For(dad.Body.Align(stand, facing, 0.35f));
        dad.Now(DadPhase.Dressing, isDressing ? "Надевает зимнюю одежду у вешалки" : "Снимает одежду у вешалки");
        yield return Wait.For(dad.Body.HomeMotion("ChangeClothes", ChangeSeconds, share =>
        {
            // Tested with >= because frames may step over 0.72 itself. If the motion is broken off
            // earlier, he keeps his old clothes and wardrobeReady stays false.
            if (share >= SwapAt && !wardrobeReady) wardrobeReady = SetOutfit(next);
        }));
        dad.Body.Trigger("Locomotion");
        // The walk to the rack left the agent stopped.
        dad.Body.ResumeAgent();
    }

    /// <summary>A free spot before the rack from which he can reach it.</summary>
    private bool FindStand(SceneObject rack, bool atBath, out Vector3 stand, out Quaternion facing)
    {
        (stand, facing) = (default, dad.Object.Rotation);
        if (!dad.Body.CanWalk) return false;
        // The clothes may be hidden at this moment, so inactive shapes count too; a rack without a
        // shape gets a small box at its position.
        var box = rack.Below<Shape>(inactiveToo: true)?.Bounds ?? new Bounds(rack.Position, Vector3.One * 0.1f);
        // These places tell which side of the rack the room is on; without one, no stand can be
        // found.
        var stations = dad.stations.Where(s => s.pose.Alive && (atBath ? s.activity == DadActivityKind.Bath : s.activity <= DadActivityKind.Borscht)).ToList();
        if (stations.Count == 0) return false;

        var room = stations.Aggregate(Vector3.Zero, (sum, s) => sum + s.pose!.Position) / stations.Count;
        // The longer side is taken to run along the wall: a box 1.2 long in Z and 0.3 in X is
        // faced along X. The next line flips the direction if the room lies the other way.
        var outwards = box.Size.Z > box.Size.X ? Vector3.Right : Vector3.Forward;
        if (Vector3.Dot(room - box.Center, outwards) < 0) outwards = -outwards;
        var along = Vector3.Cross(Vector3.Up, outwards);

        var best = float.PositiveInfinity;
        foreach (var distance in distances)
            foreach (var side in sides)
            {
                // The lowest pose of the room gives the height, so the search starts near its
                // floor.
                var wish = (box.Center + outwards * distance + along * side) with { Y = stations.Min(s => s.pose!.Position.Y) };
                if (!Walking.Nearest(wish, SampleReach, out var spot, dad.Body.agent.Areas)) continue;
                var miss = (spot - wish).Flat.Length();
                // Lower is better. A spot 1.45 m out, 0.35 m aside and 0.1 m off its wish costs
                // 0.09 + 0.1225 + 0.1 = 0.3125; one straight ahead at 1.75 m and dead on costs
                // 0.18 and wins.
                var cost = 0.3f * (distance - NearestStand) + side * side + 10 * miss * miss;
                // Snapping to the map can move a spot far aside or against the rack; such spots
                // are dropped, as are those no better than the best so far.
                if (miss > LargestMiss || cost >= best || Vector3.Dot(spot - box.Center, outwards) < ClearOfRack) continue;
                // The path search and the physics test come last, so they run just for spots that
                // would win.
                if (Walking.Find(dad.Body.Position, spot, path, dad.Body.agent.Areas) != PathStatus.Complete || !IsFree(spot, rack)) continue;
                (best, stand, facing) = (cost, spot, Rotation.Look((box.Center - spot).Flat));
            }
        return best < float.PositiveInfinity;
    }

    /// <summary>
    /// His own shapes and the rack's don't count as obstacles, since he may already stand there and
    /// has to come close to the rack.
    /// </summary>
    private bool IsFree(Vector3 spot, SceneObject rack)
    {
        var count = Physics.OverlapCapsule(spot + Vector3.Up * 0.5f, spot + Vector3.Up * 2.7f, 0.38f, near);
        foreach (var shape in near.AsSpan(0, count))
            if (!shape.Object.IsBelow(dad.Object) && !shape.Object.IsBelow(rack)) return false;
        return true;
    }
}
