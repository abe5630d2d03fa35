/*
 * Steers the chase by sight and by memory, one frame at a time. Begin sets the starting point,
 * then DadChase calls Follow each frame until it returns false. Follow heads for the last seen
 * place while it can, and otherwise either looks round there or, with enough anger, hands over to
 * SearchHouse. Both kinds of search share isSearching and searchBegan, and a fresh sight of the
 * boy ends either.
 */
namespace Zumel.Leisure;

/// <summary>
/// Where he believes the boy to be. He runs to where he saw him last and looks round; when he is angry enough he searches
/// the house room by room before he gives up.
/// </summary>
internal sealed class PursuitMemory(DadLeisureAI dad)
{
    private const float WayEvery = 0.15f, MapReach = 2;
    private const float Reached = 1.2f, SearchReached = 1, NextRoomLeast = 1.2f;
    private const float SearchesHouseAt = 0.45f, SearchesAfter = 5;      // anger; seconds without a sight
    private const float LongestBlindRun = 8;
    private static readonly DadActivityKind[] rooms = [DadActivityKind.Borscht, DadActivityKind.Television, DadActivityKind.LaptopTanks];

    private readonly WalkPath path = new();
    private Vector3 lastSeen, room;
    private Quaternion facing;
    private double seenAt, nextWay, searchBegan, nextRoom;
    private int roomIndex;
    private bool isSearching;

    public bool IsLost { get; private set; }

    private Walker Walker => dad.Body.agent;
    private float SearchSeconds => Maths.Lerp(dad.calmSearchSeconds, dad.furiousSearchSeconds, dad.Mood.Anger);

    /// <summary>
    /// He starts as if he had seen the boy one second ago at the place the anger came from, so the
    /// blind time already stands at 1.
    /// </summary>
    public void Begin()
    {
        (IsLost, isSearching, nextWay) = (false, false, 0);
        (lastSeen, seenAt) = (dad.Anger.Origin, Time.Now - 1);
    }

    /// <summary>One frame of the chase; false when he has lost the trail.</summary>
    public bool Follow(Controller boy)
    {
        // Neither distance nor facing matters here; only walls and hiding places break the sight.
        var (place, sees) = (boy.Object.Position, dad.Senses.IsClearTo(boy));
        if (sees)
        {
            (lastSeen, seenAt, isSearching) = (place, Time.Now, false);
            dad.Son.SonNear(Vector3.Distance(place, dad.Body.Position));
        }
        var blind = Time.Since(seenAt);
        var isThere = !sees && (lastSeen - dad.Body.Position).Flat.Length() < Reached;
        // Below 0.45 anger he never enters the house search. If his anger passes that mark while
        // he looks round, the search goes on with the time already used.
        if (!sees && dad.Mood.Anger >= SearchesHouseAt && (blind > SearchesAfter || isSearching || isThere))
            return !(IsLost = !SearchHouse());

        if (isThere) LookRound();
        else
        {
            GoTo(lastSeen);
            if (sees) dad.Now(DadPhase.Chasing, "Злится: преследует игрока");
        }
        // With 2.5 and 22 seconds as limits, anger 0.2 allows 6.4 seconds of looking round, but 8
        // of running blind, since the longer limit counts there.
        IsLost = !sees && (isSearching ? Time.Since(searchBegan) >= SearchSeconds : blind >= MathF.Max(LongestBlindRun, SearchSeconds));
        return !IsLost;
    }

    private void GoTo(Vector3 place)
    {
        if (Time.Now < nextWay || !dad.Body.CanWalk) return;
        nextWay = Time.Now + WayEvery;
        // LookRound stops the agent, so he has to be released before a new way can move him.
        Walker.IsStopped = false;
        if (Walking.Nearest(place, MapReach, out var ground, Walker.Areas)) Walker.GoTo(ground);
    }

    private void LookRound()
    {
        if (!isSearching)
        {
            (isSearching, searchBegan, facing) = (true, Time.Now, dad.Object.Rotation);
            dad.Body.StopAgent();
            dad.Now(DadPhase.Searching, "Ищет игрока у последнего замеченного места");
        }
        // The gaze swings 65 degrees to each side of the first facing in about 4.2 seconds. His
        // body turns at most 45 degrees a second, so it lags behind.
        var look = facing * Rotation.Euler(0, MathF.Sin(Time.Since(searchBegan) * 1.5f) * 65, 0);
        dad.Object.Rotation = Rotation.Towards(dad.Object.Rotation, look, 45 * Time.Delta);
    }

    private bool SearchHouse()
    {
        if (!dad.Body.CanWalk) return false;
        if (!isSearching) (isSearching, searchBegan, nextRoom) = (true, Time.Now, 0);
        if (Time.Since(searchBegan) > SearchSeconds) return false;
        // He keeps to the chosen room until he is within a metre or its time runs out.
        if (Time.Now < nextRoom && Vector3.Distance(dad.Body.Position, room) > SearchReached) return true;

        for (var i = 0; i < rooms.Length; i++)
        {
            // The index lives on between searches, so the next one goes on with the following
            // room; one round without a usable room ends the search.
            var kind = rooms[roomIndex++ % rooms.Length];
            if (Array.Find(dad.stations, s => s.activity == kind)?.approach is not { } approach) continue;
            // NextRoomLeast is wider than SearchReached, so the room he has just reached is passed
            // over.
            if (!Walking.Nearest(approach.Position, MapReach, out room, Walker.Areas) || Vector3.Distance(room, dad.Body.Position) < NextRoomLeast) continue;
            if (Walking.Find(dad.Body.Position, room, path, Walker.Areas) != PathStatus.Complete) continue;
            Walker.IsStopped = false;
            Walker.GoTo(room);
            dad.Now(DadPhase.Searching, "Ищет игрока в доме");
            // A 12 metre way at speed 3 gets 6 seconds; a short one gets at least 4.
            nextRoom = Time.Now + MathF.Max(4, path.Length / MathF.Max(1, Walker.Speed) + 2);
            return true;
        }
        return false;
    }
}
