/*
 * Decides whether a pair from the broad phase goes on to the library's contact solving. Pairs with
 * a ground part are handed to its Meet and then refused here.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

/// <summary>Which shapes can touch each other.</summary>
internal sealed class PairFilter : IBroadPhaseFilter
{
    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var first = ((IPart)a).Owner;
        var second = ((IPart)b).Owner;
        if (first.Carrier is { Collides: false } || second.Carrier is { Collides: false }) return false;
        if (GivesWay(first.Carrier, second.Carrier) || GivesWay(second.Carrier, first.Carrier)) return false;
        // One side is enough, because Physics.Ignore writes the pair into both sets.
        if (first.Ignored != null && first.Ignored.Contains(second)) return false;
        if (a is RigidBodyShape && b is RigidBodyShape) return true;
        // Either argument may be the ground, so both orders are tried.
        if (b is RigidBodyShape above) (a as GroundPart)?.Meet(above);
        else if (a is RigidBodyShape below) (b as GroundPart)?.Meet(below);
        return false;
    }

    private static bool GivesWay(Body? thing, Body? walker) => thing is { GivesWay: true } && walker is { StaysOutOfWalls: true };
}
