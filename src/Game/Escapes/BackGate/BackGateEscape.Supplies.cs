using System.Runtime.InteropServices;

namespace Zumel.Escape.BackGate;

// What the boy has yet to bring.
public partial class BackGateEscape
{
    private const float SeenWithin = 7.5f;          // m from the gate
    private const float GoneBeyond = 12;            // m from it
    private const float Ahead = 0.7f;               // cosine: 45 degrees to each side

    private readonly List<string> missing = [];     // ids, in the order in which he needs them
    private bool isVisiting;
    private bool hasVisited;

    /// <summary>The ids of the things that he knows he has to bring, without the water.</summary>
    public ReadOnlySpan<string> Missing
    {
        get
        {
            missing.Clear();
            if (!hasVisited || escaped || player?.Get<PlayerInventory>() is not { } pockets) return [];
            Want(ItemIds.Rag, bellRemoved);
            Want(ItemIds.SnowShovel, snow is not { Alive: true, Cleared: false });
            Want(ItemIds.Crowbar, BoardsRemoved);
            Want(ItemIds.Pliers, WireRemoved);
            Want(ItemIds.OilCan, Quiet);
            return CollectionsMarshal.AsSpan(missing);

            void Want(string tool, bool isDone)
            {
                if (!isDone && pockets.CountItem(tool) == 0) missing.Add(tool);
            }
        }
    }

    /// <summary>He has seen the gate, and its bolt is still frozen.</summary>
    public bool WantsHotWater => hasVisited && !escaped && !BoltThawed && !CarriesHotWater;

    private bool CarriesHotWater
    {
        get
        {
            var pockets = player!.Get<PlayerInventory>();
            for (var i = 0; i < PlayerInventory.Capacity; i++)
                if (pockets?.GetItem(i)?.Get<WaterBucketItem>() is { IsHot: true }) return true;
            return false;
        }
    }

    private void FollowVisit()
    {
        if (armingZone.Contains(BoysPlace)) insideArmed = true;
        if (!isVisiting && SeesGate) Arrive();
        if (isVisiting && BoysPlace.Length() > GoneBeyond) Leave();
    }

    /// <summary>From the side too: many come along the fence, and never stand right in front of it.</summary>
    private bool SeesGate
    {
        get
        {
            if (BoysPlace.Length() > SeenWithin || player!.cameraTransform is not { Alive: true } eye) return false;
            return Vector3.Dot((Object.Position - eye.Position).Flat.Normalized, eye.Forward) > Ahead;
        }
    }

    private void Arrive()
    {
        isVisiting = true;
        hasVisited = true;
    }

    private void Leave() => isVisiting = false;
}
