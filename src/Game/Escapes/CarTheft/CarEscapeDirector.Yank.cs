using static Zumel.Escape.CarEscapeMotion;

namespace Zumel.Escape;

// By the collar and out of the door, as the boy sees it. Confined is the garage, where there is no room to throw him far.
public partial class CarEscapeDirector
{
    private const float GrabSeconds = 1.35f;
    private const float HoldSeconds = 0.16f;
    private const float PullSeconds = 1.05f;
    private const float ThrowSeconds = 1.05f;
    private const float LieSeconds = 0.35f;
    private const float GrabTurn = 0.7f;            // share of the turn to his face
    private const float PullRoll = 6;               // degrees
    private const float LetGoShare = 0.22f;         // of the throw
    private const float LyingEye = 0.31f;           // m above the ground
    private const float ThrownAside = 2.4f;         // m to the car's right
    private const float ThrownLeft = 3.8f;          // m to the left of the picture
    private const float ThrowHop = 0.35f;           // m
    private const float Chin = 0.1f;                // m below his head's joint: looking there, the boy sees both face and fists
    private const float Knees = 2;                  // m below it: the boy lands with his head thrown back

    private static readonly Vector3 grabTug = new(0.08f, 0.02f, 0);     // m to the car's right and up

    // The curves of the eye after its first point.
    private static readonly Vector3[] confinedGrab = [new(0.5f, 1.11f, 0.12f), new(0.52f, 1.07f, -0.25f), new(0.53f, 1.05f, -0.26f)];
    private static readonly Vector3[] confinedPull = [new(0.7f, 1.05f, -0.26f), new(0.95f, 1.03f, -0.24f), new(1.65f, 1.02f, 0.5f)];
    private static readonly Vector3[] freePull = [new(0.88f, 1.1f, -0.3f), new(1.05f, 1.07f, -0.16f), new(1.65f, 1.02f, 0.5f)];

    public SceneObject? garagePullEye;

    private Vector3 throwScreenLeft;

    private Steps YankDriver(bool confined)
    {
        beat = CarEscapeBeat.GrabDriver;
        throwScreenLeft = (view.EyeRotation * -Vector3.Right).Flat.Normalized;
        dad.Yank.BeginCarYank(throwScreenLeft, movement: confined ? 0 : 1, carLine: true);
        yield return Wait.For(Grab(confined));
        yield return Wait.Seconds(HoldSeconds);

        beat = CarEscapeBeat.PullDriver;
        yield return Wait.For(Pull(confined));

        beat = CarEscapeBeat.ThrowDriver;
        yield return Wait.For(confined ? Drop() : Fling());
        dad.Yank.EndCarYank();
        dad.Foley.Play("fall");
        yield return Wait.For(dad.Body.TurnTo(Rotation.Look((view.Eye - dad.Body.Position).Flat), LieSeconds));
    }

    private Steps Grab(bool confined)
    {
        var from = view.Eye;
        var look = view.EyeRotation;
        return Eased(GrabSeconds, share =>
        {
            var eye = confined
                ? Bezier(from, OnCar(confinedGrab[0]), OnCar(confinedGrab[1]), OnCar(confinedGrab[2]), share)
                : from + Vehicle.Rotation * grabTug * share;
            Dangle(eye, TurnedToFather(look, eye, GrabTurn * share), reach: share, pull: 0, release: 0);
        });
    }

    private Steps Pull(bool confined)
    {
        var from = view.Eye;
        var look = view.EyeRotation;
        var curve = confined ? confinedPull : freePull;
        var outside = confined && garagePullEye.Alive ? garagePullEye.Position : OnCar(curve[2]);
        return Eased(PullSeconds, share =>
        {
            var eye = Bezier(from, OnCar(curve[0]), OnCar(curve[1]), outside, share);
            var roll = Rotation.Euler(0, 0, PullRoll * MathF.Sin(MathF.PI / 2 * share));
            Dangle(eye, TurnedToFather(look, eye, share) * roll, reach: 1, pull: share, release: 0);
        });
    }

    /// <summary>In a bow into the snow, with the sky going by.</summary>
    private Steps Fling()
    {
        var from = view.Eye;
        var look = view.EyeRotation;
        var landing = Lying(from + Vehicle.Right * ThrownAside + throwScreenLeft * ThrownLeft);
        var rising = from + Vehicle.Right + throwScreenLeft * 0.7f + Vector3.Up * 0.08f;
        var falling = landing - throwScreenLeft * 0.8f + Vector3.Up * 0.7f;
        return Over(ThrowSeconds, share =>
        {
            var flown = Ease(share);
            var eye = Bezier(from, rising, falling, landing, flown) + Vector3.Up * (ThrowHop * MathF.Sin(MathF.PI * share));
            var tumble = Rotation.Euler(-72 * MathF.Sin(0.9f * MathF.PI * share), -15 * flown, 48 * flown);
            var atHim = TurnedToFather(look, eye, flown, Maths.Lerp(Chin, Knees, flown));
            Dangle(eye, atHim * tumble, reach: 1, pull: 1, release: share / LetGoShare);
        });
    }

    /// <summary>Onto the floor beside the car.</summary>
    private Steps Drop()
    {
        var from = view.Eye;
        var look = view.EyeRotation;
        var landing = Lying(FindSafeExitFoot());
        var way = (landing - from).Flat.Normalized;
        var rising = from + way * 0.35f + Vector3.Up * 0.12f;
        var falling = landing - way * 0.3f + Vector3.Up * 0.4f;
        return Over(ThrowSeconds, share =>
        {
            var flown = Ease(share);
            var eye = Bezier(from, rising, falling, landing, flown);
            var tumble = Rotation.Euler(-15 * MathF.Sin(MathF.PI * share), 0, 20 * flown);
            Dangle(eye, TurnedToFather(look, eye, flown) * tumble, reach: 1, pull: 1, release: share / LetGoShare);
        });
    }

    private Vector3 Lying(Vector3 place) => place with { Y = Ground(place) + LyingEye };

    private Quaternion TurnedToFather(Quaternion look, Vector3 eye, float share, float below = Chin) =>
        Quaternion.Slerp(look, Rotation.Look(dad.Eye - Vector3.Up * below - eye), share);

    /// <summary>The boy's eye, and the father's hands with it.</summary>
    private void Dangle(Vector3 eye, Quaternion look, float reach, float pull, float release)
    {
        PoseEye(eye, look);
        dad.Yank.PoseCarYank(view.Eye, reach, pull, MathF.Min(release, 1), Vehicle);
    }
}
