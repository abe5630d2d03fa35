namespace Zumel.Leisure;

/// <summary>His way into the driver's seat and out of it. The way out can begin at any moment of the way in.</summary>
internal sealed class CarSeat(DadLeisureAI dad, GarageMotions motions, CarHandling handling)
{
    private const string Enter = "GarageCarEnter";
    private const string Exit = "GarageCarExit";
    private const string Recline = "GarageRecline";
    private const string SitForward = "GarageSitForward";
    private const string Relax = "GarageMusicRelax";
    private const float EnterClipSeconds = 3.6f;
    private const float ReclineClipSeconds = 1.6f;
    private const float ShortestSeconds = 0.2f;
    private const float StepSeconds = 0.85f;            // between the handle and the doorway
    private const float SeatedHeight = 2.5f;            // m, with his head under the roof

    private float entered;                              // share of the way from the doorway to the seat
    private float reclined;

    /// <summary>He is in the car, or where its door would hit him.</summary>
    public bool HoldsHim { get; private set; }

    public static bool SeatedState(string? state) => state is Enter or Recline or Relax or SitForward or Exit;

    public Steps GetIn()
    {
        HoldsHim = true;
        yield return Wait.For(motions.GarageSlide(motions.EntryPlace, StepSeconds));
        dad.Now(DadPhase.Entering, "Занимает место: садится в салон");
        dad.Body.Seated = true;
        yield return Wait.For(GarageSeatTransition(entering: true));
        dad.Body.SetColliderPose(SeatedHeight);
    }

    public Steps LeanBack()
    {
        dad.Now(DadPhase.Entering, "Занимает место: откидывает кресло и поднимает ноги");
        yield return Wait.For(GarageBackMotion(reclining: true));
        dad.Body.Trigger(Relax);
    }

    /// <summary>From wherever he is to where the door swings past him.</summary>
    public Steps GetOut(float stepSeconds = StepSeconds)
    {
        if (reclined > 0)
        {
            Tell("Заканчивает занятие: опускает ноги");
            yield return Wait.For(GarageBackMotion(reclining: false));
        }
        if (entered > 0)
        {
            Tell("Заканчивает занятие: выходит из салона");
            yield return Wait.For(GarageSeatTransition(entering: false));
        }
        dad.Body.StandUp();
        yield return Wait.For(motions.GarageSlide(motions.HandlePlace, stepSeconds));
        HoldsHim = false;
    }

    /// <summary>Without a step, for when he is switched off.</summary>
    public void SetHimOutside()
    {
        if (HoldsHim) dad.Body.PlaceBefore(motions.HandlePlace, 0);
        HoldsHim = false;
        entered = 0;
        reclined = 0;
    }

    private void Tell(string status)
    {
        if (dad.Is(DadBusy.Garage)) dad.Now(DadPhase.Leaving, status);
    }

    private Steps GarageSeatTransition(bool entering)
    {
        var outside = motions.EntryPlace;
        var seat = motions.SeatPlace;
        return Play(entering ? Enter : Exit, EnterClipSeconds, dad.garageEnterSeconds, entering ? entered : 1 - entered, share =>
        {
            entered = entering ? share : 1 - share;
            var eased = Maths.Smooth(entered);
            dad.Object.Place(Vector3.Lerp(outside.Position, seat.Position, eased), Quaternion.Slerp(outside.Rotation, seat.Rotation, eased));
        });
    }

    private Steps GarageBackMotion(bool reclining)
    {
        var car = dad.garageCar!;
        return Play(reclining ? Recline : SitForward, ReclineClipSeconds, dad.garageReclineSeconds, reclining ? 0 : 1 - reclined, share =>
        {
            reclined = reclining ? share : 1 - share;
            car.Turn(CarPart.DriverBack, Maths.Lerp(handling.OldAngle(CarPart.DriverBack), car.driverBackMax, Maths.Smooth(reclined)));
        });
    }

    /// <summary>Should the clip never play, he gets to its end all the same.</summary>
    private Steps Play(string clip, float clipSeconds, float seconds, float fromShare, Action<float> step)
    {
        var tempo = clipSeconds / MathF.Max(ShortestSeconds, seconds);
        yield return Wait.For(dad.Body.Play(clip, seconds, step, tempo, from: fromShare * clipSeconds));
        step(1);
    }
}
