namespace Zumel.Sandbox;

// Clones against snowmen, and how each is beaten.
public partial class SandboxActor
{
    private const float ArmsLength = 0.5f;          // m between two bodies, within which a blow begins
    private const float Dodge = 0.5f;               // m more, within which it still lands
    private const float LevelWithin = 1.4f;         // m
    private const float ChestShare = 0.6f;          // of his height
    private const float PassOverSeconds = 4;        // for a target that he cannot get at
    private const float LyingSeconds = 3;
    private const float FallenShare = 0.96f;        // of the clip of his fall
    private const int Balls = 3;
    private const float BallSeconds = 6;
    private const float BallSpeed = 1.5f;           // m/s
    private const float SmallestBall = 0.1f;        // m
    private const float MostOblong = 1.8f;          // a ball's longest side, in shortest ones

    private readonly Dictionary<SandboxActor, float> passedOverUntil = [];
    private SandboxActor? target;

    internal bool PassesOver(SandboxActor other) => passedOverUntil.TryGetValue(other, out var until) && clock < until;

    private void Fight()
    {
        Hush();
        if (phase == Phase.SlapPlayer)
        {
            Calm();
            PlayIdle();
        }
        if (phase == Phase.Attack)
        {
            Strike();
            return;
        }

        if (target is not { Alive: true }) target = owner!.AcquireTarget(this);
        if (target == null)
        {
            Roam();
            return;
        }
        LeaveRoam();
        if (InReach(target, 0) && ClearLine(target))
        {
            Stop();
            FaceTarget();
            if (clock >= nextAttack) BeginBlow(Phase.Attack);
            else PlayIdle();
            return;
        }
        if (!CanWalk) return;
        if (!RunTo(target.agent.NextPosition)) GiveUp(target);
        ShowRun();
    }

    private void Strike()
    {
        FaceTarget();
        if (target is { Alive: true }) Lunge(WayTo(target.Object), target.Radius);
        if (Swing() && target is { Alive: true } && InReach(target, Dodge) && ClearLine(target)) target.ReceiveHit(this);
    }

    private void GiveUp(SandboxActor unreachable)
    {
        passedOverUntil[unreachable] = clock + PassOverSeconds;
        owner!.ReleaseTarget(this);
        target = null;
        Stop();
    }

    public void FaceTarget()
    {
        if (target is { Alive: true }) Face(WayTo(target.Object));
    }

    public bool InReach(SandboxActor actor, float extra) =>
        WayTo(actor.Object).Length() <= Radius + actor.Radius + ArmsLength + extra && IsLevelWith(actor);

    private bool IsLevelWith(SandboxActor actor) => MathF.Abs(actor.Object.Position.Y - Object.Position.Y) < LevelWithin;

    private Vector3 Chest => Object.Position + Vector3.Up * (ChestShare * height * scale);

    /// <summary>Nothing but fighters and the boy stands between the two.</summary>
    public bool ClearLine(SandboxActor actor)
    {
        foreach (var met in Physics.Between(Chest, actor.Chest))
            if (met.Shape.Above<SandboxActor>() == null && met.Shape.Above<Controller>() == null) return false;
        return true;
    }

    /// <summary>A blow fells one of the two, and it may as well be he who dealt it.</summary>
    public void ReceiveHit(SandboxActor? attacker)
    {
        if (!Alive || attacker is not { Alive: true } || attacker.Kind == Kind || owner is not { BattleRunning: true }) return;
        (Dice.Game.Chance(0.5f) ? this : attacker).Defeat();
    }

    public void HitByThrow()
    {
        if (Alive && Kind == SandboxKind.Dad && owner is { SessionActive: true }) Defeat();
    }

    public void Defeat()
    {
        if (!Alive) return;
        Health = 0;
        owner!.ReleaseTarget(this);
        target = null;
        Stop();
        phase = Phase.Dead;
        agent.IsEnabled = false;
        Hush();
        HearFall();
        foreach (var shape in AllBelow<Shape>()) shape.IsEnabled = false;

        if (Kind == SandboxKind.Snowman) BreakSnowman();
        else
        {
            animator?.Speed = 1;
            Play("Slip");
            ShowFace();
        }
        Object.Add(new CrumblesAway { Lifetime = LyingSeconds });
        owner.ActorChanged();
    }

    private void StayDown()
    {
        if (animator is { State: "Slip", Progress: >= FallenShare }) animator.Speed = 0;
    }

    public void BreakSnowman()
    {
        var round = AllBelow<MeshVisual>().Where(RoundMesh).OrderByDescending(piece => SizeOf(piece).LengthSquared());
        foreach (var piece in round.Take(Balls)) RollAway(piece);
        foreach (var visual in AllBelow<Visual>()) visual.IsEnabled = false;
        animator?.IsEnabled = false;
    }

    public static bool RoundMesh(MeshVisual mesh)
    {
        var size = SizeOf(mesh);
        var shortest = MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        return shortest > SmallestBall && MathF.Max(size.X, MathF.Max(size.Y, size.Z)) < MostOblong * shortest;
    }

    /// <summary>Along its own axes: in the world's, a slanting twig would pass for a ball.</summary>
    private static Vector3 SizeOf(MeshVisual piece) => (piece.Mesh?.Bounds.Size ?? default) * piece.Object.WorldScale;

    private void RollAway(MeshVisual piece)
    {
        var bounds = piece.Mesh!.Bounds;
        var ball = new SceneObject("Снежный ком", owner!.SpawnedRoot) { LocalScale = piece.Object.WorldScale };
        ball.Place(piece.Object.Position, piece.Object.Rotation);
        ball.Add(new MeshVisual { Mesh = piece.Mesh, Materials = piece.Materials });
        ball.Add(new SphereShape { Center = bounds.Center, Radius = MathF.Max(SmallestBall / 2, bounds.Size.Length() / 4) });
        var body = ball.Add(new Body { Mass = 1, Damping = 1, AngularDamping = 0.8f, IsSmooth = true });
        body.Velocity = BallSpeed * (Dice.Game.InSphere() + Vector3.Up);
        ball.Add(new CrumblesAway { Lifetime = BallSeconds });
    }
}
