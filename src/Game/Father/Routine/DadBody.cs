namespace Zumel.Leisure;

/// <summary>His body: what carries him, the figure that is shown, and how it moves. Either the walker moves him or we do.</summary>
internal sealed class DadBody(DadLeisureAI dad)
{
    private const float SeatedHeight = 2.5f, MapReach = 2;
    private const float LastShare = 0.995f;         // a clip counts as over
    private const float Patience = 3;               // seconds more than a clip should take

    private readonly HashSet<string> missing = [];
    private CapsuleShape capsule = null!;
    private float standingHeight;
    private Vector3 standingCenter;

    public Walker Walker { get; private set; } = null!;
    public Motion? Figure { get; set; }             // the one that is shown
    public bool IsSeated { get; set; }
    public bool CanWalk => Walker is { IsActive: true, IsOnMap: true };

    public Vector3 Position => dad.Object.Position;
    public Vector3 Forward => dad.Object.Forward;
    public Vector3 Right => dad.Object.Right;

    public void SetUp()
    {
        capsule = dad.Need<CapsuleShape>();
        (standingHeight, standingCenter) = (capsule.Height, capsule.Center);
        Walker = dad.Need<Walker>();
        (Walker.Radius, Walker.Height, Walker.TurnSpeed, Walker.StopDistance) = (0.42f, 3.1f, 360, 0.15f);
        (Walker.Speed, Walker.Acceleration) = (dad.settings.walkSpeed, dad.settings.acceleration);
    }

    /// <summary>Null on a figure without this bone.</summary>
    public SceneObject? Find(Bone bone) => Figure?.Get<Skeleton>()?.Find(bone);

    public void Stop()
    {
        if (CanWalk) Walker.ClearPath();
        Walker.IsStopped = true;
    }

    /// <summary>From now on he is moved by hand, free of the walking map.</summary>
    public void TakeOver()
    {
        Stop();
        Walker.MovesObject = Walker.TurnsObject = false;
    }

    /// <summary>Back on the map and ready to walk.</summary>
    public void Resume()
    {
        if (dad.Phase == DadPhase.BreakingOff) return;      // still on his way out of a seat
        if (!Walker.MovesObject && Walking.Nearest(Position, MapReach, out var ground, Walker.Areas)) Walker.Warp(ground);
        Walker.MovesObject = Walker.TurnsObject = true;
        Walker.IsStopped = false;
    }

    public void Crouch(float height = SeatedHeight) =>
        (capsule.Height, capsule.Center) = (height, standingCenter with { Y = height / 2 });

    public void StandUp()
    {
        (capsule.Height, capsule.Center) = (standingHeight, standingCenter);
        IsSeated = false;
        if (Figure != null) Figure.Speed = 1;
        Show("Locomotion");
    }

    /// <summary>Fades into a state that lasts; nothing when he is in it already.</summary>
    public void Show(string state, float fade = 0.2f)
    {
        if (Figure is not { } figure || (figure.NextState ?? figure.State) == state || !Knows(state)) return;
        figure.FadeTo(state, fade);
    }

    private bool Knows(string state)
    {
        if (Figure!.Has(state)) return true;
        if (missing.Add(state)) Log.Warn($"He has no clip \"{state}\" yet.", dad);
        return false;
    }

    /// <summary>Plays a state to its end and tells its share on the way. One that has no clip yet takes its time all the same.</summary>
    public Steps Play(string state, float seconds, Action<float>? step = null, float tempo = 1, float fade = 0.2f, float from = 0)
    {
        if (Figure == null) yield break;
        var usual = Figure.Speed;
        var hasClip = Knows(state);
        Figure.Speed = usual * tempo * dad.Schedule.Haste;
        if (hasClip) Figure.FadeTo(state, fade, from);
        try
        {
            for (var passed = 0f; passed < seconds + Patience; passed += Time.Delta)
            {
                var share = hasClip ? ShareOf(state) : passed * Figure.Speed / seconds;
                if (share < 0) break;               // something else is shown by now
                step?.Invoke(MathF.Min(share, 1));
                if (share >= LastShare && Figure.NextState == null) break;
                yield return Wait.Frame;
            }
        }
        finally
        {
            Figure.IfAlive?.Speed = usual;
        }
    }

    private float ShareOf(string state) =>
        Figure!.NextState == state ? Figure.NextProgress :
        Figure.NextState == null && Figure.State == state ? Figure.Progress : -1;

    /// <summary>Turns on the spot.</summary>
    public Steps Turn(Quaternion facing, float seconds) => Glide(Position, facing, seconds);

    /// <summary>Slides him to a place that lies off the map, like the front of a sofa.</summary>
    public Steps Glide(Vector3 place, Quaternion facing, float seconds, bool looksAhead = false)
    {
        TakeOver();
        var (start, turn, way) = (Position, dad.Object.Rotation, (place - Position).Flat);
        if (looksAhead && way.LengthSquared() > 0.001f) facing = Rotation.Look(way);
        for (var passed = 0f; passed < seconds; passed += Time.Delta)
        {
            var share = Maths.Smooth(passed / seconds);
            var turned = looksAhead ? Maths.Smooth((share - 0.3f) * 2) : share;
            dad.Object.Place(Vector3.Lerp(start, place, share), Quaternion.Slerp(turn, facing, turned));
            yield return Wait.Frame;
        }
        dad.Object.Place(place, facing);
    }
}
