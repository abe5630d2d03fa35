using System.Runtime.InteropServices;

namespace Zumel.Escape.BackGate;

// What the boy has yet to bring. He reads all of it at once, on each visit, or he would cross the estate anew for each tool.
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
        if (!dad.Alive) return;
        var lessons = dad.Reproach.UrgentLessons;
        if (Missing is { Length: > 0 } tools) lessons.Remind(Lesson.GateTools, ListOf(tools, player!.Get<PlayerInventory>()));
        if (WantsHotWater) lessons.Remind(Lesson.GateWater);
    }

    private void Leave()
    {
        isVisiting = false;
        dad.IfAlive?.Reproach.UrgentLessons.Lapse();
    }

    /// <summary>
    /// What lies elsewhere comes first, and then in a sentence of its own all that is in the garage. What he has had already may lie
    /// anywhere.
    /// </summary>
    public static string ListOf(ReadOnlySpan<string> tools, PlayerInventory? boy = null)
    {
        var elsewhere = "";
        var garage = "";
        foreach (var tool in tools)
        {
            var isInGarage = tool is ItemIds.Crowbar or ItemIds.Pliers or ItemIds.OilCan && boy?.HasHad(tool) != true;
            if (isInGarage) garage += (garage == "" ? "Из гаража: " : ", ") + NameInGarage(tool);
            else elsewhere += (elsewhere == "" ? "Ещё нет: " : ", ") + NameElsewhere(tool);
        }
        return elsewhere == "" || garage == "" ? elsewhere + garage : $"{elsewhere}. {garage}";
    }

    private static string NameInGarage(string tool) => tool switch
    {
        ItemIds.Crowbar => "гвоздодёр",
        ItemIds.Pliers => "плоскогубцы",
        _ => "маслёнку",
    };

    private static string NameElsewhere(string tool) => tool switch
    {
        ItemIds.Rag => "тряпки",
        ItemIds.SnowShovel => "лопаты",
        ItemIds.Crowbar => "гвоздодёра",
        ItemIds.Pliers => "плоскогубцев",
        _ => "маслёнки",
    };
}
