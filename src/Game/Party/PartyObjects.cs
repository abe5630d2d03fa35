using Zumel.Characters;

namespace Zumel.World;

/// <summary>The party beyond the wicket: children dance round the tree, and Santa dances by himself.</summary>
internal static class PartyObjects
{
    private static readonly string[] friends = ["neighbour_plum", "neighbour_teal", "neighbour_mustard", "neighbour_fir"];

    public static void Build(Scene scene, Plan plan)
    {
        var party = scene.Create("Party");
        var spot = plan.Marker("santa", "TreeRoundDance");
        var ring = new SceneObject("TreeRoundDance", party);
        ring.Place(spot.Position, spot.Rotation);
        var children = new List<RoundDanceChild>();
        for (var i = 0; i < spot.Children; i++)
            if (Models.Place(ring, friends[i % friends.Length], spot.Position, spot.Rotation) is { } child)
            {
                children.Add(child.Add<RoundDanceChild>());
                FrostBreath.Give(child, 2.4f + 0.17f * i);      // each in his own time
            }
        ring.Add(new TreeRoundDance { radius = spot.Radius, children = [.. children], suspendPoseDistance = 10 });

        var home = plan.Marker("santa", "home");
        if (Models.Place(party, "santa", home.Position, home.Rotation) is not { } santa) return;
        FrostBreath.Give(santa, 2.9f);
        santa.GetOrAdd<Motion>().Graph = new(new MotionState { Name = "Dance", Clip = Resources.Load<MotionClip>("motion/santa/Dance"), Speed = 1.3f });
    }
}
