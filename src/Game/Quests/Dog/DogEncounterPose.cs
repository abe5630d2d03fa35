namespace Zumel.Leisure;

/// <summary>What his clips can't know: his seat on the snow, his hands on the muzzle, and the chain in his fist.</summary>
internal sealed class DogEncounterPose(DadLeisureAI dad)
{
    private const float AngerWeight = 0.7f;
    private const float FallsBack = 0.28f;          // m
    private const float CalibratesAfter = 0.28f;    // seconds of the fight
    private const float SeatRadius = 0.6f;          // m round his hips
    private const float SeatAhead = 0.18f;          // m before them
    private const float LargestAdjustment = 0.6f;   // m
    private const float SettleRate = 10;            // per second
    private const float FeetAhead = 0.6f;           // m
    private const float FeetApart = 0.48f;          // m to each side: the dog stands between them
    private const float AnkleHeight = 0.16f;        // m
    private const float KickShare = 0.7f;           // of the height to which the clip lifts a foot
    private const float PushLean = 15;              // degrees
    private const float FlingTurn = 30;             // degrees
    private const float LetsGoFrom = 0.42f;         // share of the throw
    private const float LetsGoUntil = 0.7f;
    private const float RuffCurl = 0.1f;            // 1 is a flat hand, -1 a fist
    private const float PalmDepth = 0.04f;          // m from the bones of his hand to its skin
    private const float PalmBehind = 0.04f;         // m from its nose towards its cheeks, where his long fingers have room
    private const float PalmDrop = 0.07f;           // m
    private const float GripCurl = 0.7f;
    private const float FistCurl = -0.6f;
    private const float TossFrom = 0.71f;           // share of the tying at which he lets the chain fly to its ring
    private const float TossUntil = 0.85f;
    private const float TossHeight = 0.15f;         // m

    private static readonly Vector3 chestFront = new(0, 0.14f, 0.36f);      // m from the bone of his upper chest
    private static readonly Vector3 faceFront = new(0, 0, 0.45f);           // m from the joint of his head
    private static readonly Vector3 flung = new(0.55f, -0.05f, 0.6f);       // m from each shoulder
    private static readonly Vector3 carried = new(0.72f, 1.45f, 0.25f);     // m from his feet to the wrist with the chain
    private static readonly Vector3 swungBack = new(0.8f, 1.55f, -0.3f);
    private static readonly Vector3 tossed = new(0.5f, 2, 0.85f);
    private static readonly Vector3 elbowPole = new(1.4f, 1.6f, -0.8f);

    private readonly PoseFade hisFade = new();
    private readonly PoseFade dogsFade = new();
    private bool dogSeatCalibrated;
    private Vector3 dogSeatPointLocal;
    private float dogSeatAdjustment;
    private float? underLeftFoot;       // m: how high the snow is there
    private float? underRightFoot;

    /// <summary>Metres from the snow up to his seat; below 0 it is sunk in.</summary>
    public float SeatClearance { get; private set; }

    private DogEncounter Romp => dad.Romp;
    private SceneObject Pair => Romp.dogPairRoot!;
    private string Stage => Romp.dogPairStage;
    private float Clock => Romp.dogPairClock;
    private float Progress => Romp.dogPairProgress;
    private Skeleton Figure => dad.animator!.Need<Skeleton>();

    private SceneObject Find(Bone bone) => dad.Body.Find(bone)!;

    public void Begin()
    {
        dogSeatCalibrated = false;
        dogSeatAdjustment = 0;
        underLeftFoot = null;
        underRightFoot = null;
    }

    public void Pose(DogQuest quest)
    {
        dad.Face.Wear(DadLook.Cross, AngerWeight);
        if (Stage is not (DogStage.None or DogStage.Walk or DogStage.Tie)) Sit();
        if (Stage == DogStage.Fight) ApplyHumanDogStruggle(quest.dog.motionProfile);
        if (Stage == DogStage.Push) Turn(Bone.Spine, Pair.Right, PushLean * Maths.Smooth(Progress));
        if (Stage is DogStage.Throw or DogStage.Land) Fling(quest);

        PoseDog(quest);
        var grip = Stage switch
        {
            DogStage.Jump => Maths.Smooth((Clock - 0.35f) / 0.45f),
            DogStage.Fight or DogStage.Push => 1,
            DogStage.Throw => 1 - Maths.Smooth(Progress / 0.22f),
            _ => 0,
        };
        ReachDogMuzzle(quest, left: true, grip);
        ReachDogMuzzle(quest, left: false, grip);
        if (Romp.Lead != null) CarryChain();
        hisFade.Apply(Figure, Stage);
        if (Romp.Lead is { } lead) PlaceLead(quest, lead);
    }

    /// <summary>The clips sit on level ground at his feet; this moves them onto the snow, and back over his feet as he rises.</summary>
    private void Sit()
    {
        var hips = Find(Bone.Hips);
        var risen = Stage == DogStage.GetUp ? Maths.Smooth(Progress / 0.95f) : 0;
        var seated = (Stage == DogStage.Jump ? DogEncounter.Fallen(Clock) : 1) * (1 - risen);
        var ahead = Vector3.Dot(hips.Position - Pair.Position, Pair.Forward);
        hips.Position -= Pair.Forward * (FallsBack * seated + ahead * risen);
        hips.Position += Vector3.Up * ((Pair.Position.Y - dad.Body.Position.Y + dogSeatAdjustment) * seated);

        if (Stage == DogStage.Fight && !dogSeatCalibrated && Clock > CalibratesAfter) CalibrateDogSeat(hips);
        if (dogSeatCalibrated && Stage != DogStage.GetUp) ConformDogSeat(hips);
        DogPairLegs(Stage == DogStage.GetUp ? 1 - Maths.Smooth(Progress / 0.5f) : seated);
    }

    private float Clearance(Vector3 point) => point.Y - DogSnowGrounding.Surface(point, dad.Object);

    /// <summary>Finds the lowest point of what he sits on.</summary>
    private void CalibrateDogSeat(SceneObject hips)
    {
        var lowest = float.PositiveInfinity;
        foreach (var skin in BurnSupportSkin.Of(dad.animator!))
        {
            var points = skin.Pose();
            for (var i = 0; i < points.Length; i++)
            {
                var way = points[i] - hips.Position;
                if (!skin.body[i] || way.Y >= lowest || way.Length() > SeatRadius || Vector3.Dot(way, Pair.Forward) > SeatAhead) continue;
                lowest = way.Y;
                dogSeatPointLocal = hips.PointToLocal(points[i]);
            }
        }
        dogSeatCalibrated = float.IsFinite(lowest);
    }

    private void ConformDogSeat(SceneObject hips)
    {
        SeatClearance = Clearance(hips.PointToWorld(dogSeatPointLocal));
        var wanted = Math.Clamp(dogSeatAdjustment - dad.dogSeatSnowSink - SeatClearance, -LargestAdjustment, LargestAdjustment);
        var shift = Maths.Ease(0, wanted - dogSeatAdjustment, SettleRate);
        dogSeatAdjustment += shift;
        hips.Position += Vector3.Up * shift;
    }

    private void DogPairLegs(float weight)
    {
        Lay(left: true, -FeetApart, ref underLeftFoot);
        Lay(left: false, FeetApart, ref underRightFoot);

        void Lay(bool left, float aside, ref float? ground)
        {
            var leg = Figure.Leg(left);
            var place = Pair.PointToWorld(new(aside, AnkleHeight, FeetAhead));
            var kick = MathF.Max(0, leg.End.Position.Y - place.Y) * KickShare;
            var snow = DogSnowGrounding.Surface(place, dad.Object);
            ground = Maths.Ease(ground ?? snow, snow, SettleRate);          // it may be dug away
            place.Y = ground.Value + AnkleHeight + kick;
            leg.Reach(place, place + Vector3.Up + Pair.Right * aside, weight);
        }
    }

    /// <summary>He gives way to each lunge, and turns from the tongue.</summary>
    private void ApplyHumanDogStruggle(DogMotionProfile? profile)
    {
        const float glance = 0.035f;        // s
        var effort = profile?.Effort(Clock) ?? MathF.Max(0, DogQuest.Surge(Clock));
        var turn = profile?.Turn(Clock) ?? 16 * MathF.Sin(6.6f * Clock);
        var jolt = profile == null ? 0 : Math.Clamp(10 * (profile.Effort(Clock + glance) - profile.Effort(Clock - glance)), -3, 3);
        Turn(Bone.Spine, Pair.Right, 9 * (0.25f - effort));
        Turn(Bone.Chest, Vector3.Up, -0.25f * turn);
        Turn(Bone.Head, Pair.Right, jolt - 3 * effort);
        Turn(Bone.Head, Vector3.Up, -0.24f * turn);
    }

    /// <summary>Chest and arms swing after the dog, at first with its ruff between his hands, and sink again as it lands.</summary>
    private void Fling(DogQuest quest)
    {
        var swing = Stage == DogStage.Throw ? Maths.Smooth(Progress / 0.6f) : 1 - Maths.Smooth(Progress);
        var lean = Stage == DogStage.Throw ? 1 : swing;
        var letGo = Stage == DogStage.Throw ? Maths.Smooth(Maths.Unlerp(LetsGoFrom, LetsGoUntil, Progress)) : 1;
        Turn(Bone.Spine, Pair.Right, PushLean * lean);
        Turn(Bone.Chest, Vector3.Up, FlingTurn * swing);
        foreach (var left in (ReadOnlySpan<bool>)[true, false])
        {
            var shoulder = Figure.Arm(left).Upper.Position;
            var outwards = left ? -Pair.Right : Pair.Right;
            var hold = Vector3.Lerp(quest.Ruff(left), shoulder + Pair.Rotation * flung, letGo);
            var fingers = Pair.Forward + Vector3.Up * 0.6f;
            dad.Arms.LayHand(left, hold, fingers, -outwards, shoulder - Vector3.Up, lean * Maths.Smooth(swing * 2));
            Curl(left, Maths.Lerp(RuffCurl, 1, letGo), swing);
        }
    }

    private void Turn(Bone bone, Vector3 axis, float degrees) => Find(bone).Rotation = Rotation.About(axis, degrees) * Find(bone).Rotation;

    private void PoseDog(DogQuest quest)
    {
        switch (Stage)
        {
            case DogStage.Jump or DogStage.Fight or DogStage.Push:
                // He swings his face out of its way; the dog stays in the middle.
                var face = Pair.PointToWorld(Pair.PointToLocal(Find(Bone.Head).Position) with { X = 0 } + faceFront);
                var chest = Find(Bone.UpperChest).Position + Pair.Rotation * chestFront;
                var weight = Stage == DogStage.Jump ? Maths.Smooth((Clock - 0.1f) / 0.35f) : 1;
                quest.PosePairedContact(chest, face, Pair.Forward, weight, Clock, push: Stage == DogStage.Push ? Progress : 0);
                break;
            case DogStage.Throw:
                var grounded = Maths.Smooth((Progress - 0.85f) / 0.15f);
                quest.PoseKnockedDog(DogQuest.Folded * Maths.Smooth(3 * Progress), grounded, Clock, inFlight: true);
                break;
            case DogStage.Land or DogStage.GetUp:
                var standing = Stage == DogStage.GetUp ? Maths.Smooth((Progress - 0.3f) / 0.5f) : 0;
                quest.PoseKnockedDog(DogQuest.Folded * (1 - standing), 1, Clock, inFlight: false);
                break;
        }
        dogsFade.Apply(quest.dog.animator!.Need<Skeleton>(), Stage);
    }

    private void ReachDogMuzzle(DogQuest quest, bool left, float weight)
    {
        if (weight <= 0) return;
        var shoulder = Figure.Arm(left).Upper.Position;
        var pole = shoulder + Pair.Rotation * new Vector3(left ? -0.48f : 0.48f, -0.18f, 0.14f);
        var palm = left ? -quest.MuzzleRight : quest.MuzzleRight;
        var contact = quest.MuzzleGrip(left) - palm * PalmDepth - quest.MuzzleForward * PalmBehind - quest.MuzzleUp * PalmDrop;
        var fingers = (quest.MuzzleUp * 0.9f - quest.MuzzleForward - palm * 0.5f).Normalized;       // along the cheeks, to its ears
        dad.Arms.LayHand(left, contact, fingers, palm, pole, weight);
        Curl(left, GripCurl, weight);
    }

    /// <summary>Down to the snow, up with the chain; at the kennel a swing and a toss.</summary>
    private void CarryChain()
    {
        var target = dad.Object.PointToWorld(carried);
        var weight = 1f;
        if (Stage == DogStage.GetUp)
        {
            target = Vector3.Lerp(Romp.LeadPoint + Vector3.Up * 0.2f, target, Maths.Smooth((Progress - 0.35f) / 0.6f));
            weight = Maths.Smooth(Progress / DogEncounter.TakesLeadAt);
        }
        else if (Stage == DogStage.Tie)
        {
            var swing = Vector3.Lerp(carried, swungBack, Maths.Smooth(Progress / 0.35f));
            target = dad.Object.PointToWorld(Vector3.Lerp(swing, tossed, Maths.Smooth(Maths.Unlerp(0.35f, TossFrom + 0.05f, Progress))));
            weight = 1 - Maths.Smooth(Maths.Unlerp(TossFrom + 0.05f, 1, Progress));
        }
        dad.Arms.Reach(left: false, target, dad.Object.PointToWorld(elbowPole), weight);
        Curl(left: false, FistCurl, weight);
    }

    private void PlaceLead(DogQuest quest, SceneObject lead)
    {
        var fist = dad.Arms.Fist(left: false);
        var taken = Stage == DogStage.GetUp ? Maths.Smooth((Progress - DogEncounter.TakesLeadAt) / 0.1f) : 1;
        var flown = Stage == DogStage.Tie ? Maths.Unlerp(TossFrom, TossUntil, Progress) : 0;
        var ring = quest.dog.chainAnchor!.Position;
        var place = Vector3.Lerp(Vector3.Lerp(Romp.LeadPoint, fist, taken), ring, flown);
        place.Y = Maths.Lerp(place.Y, ring.Y, flown);           // it drops at once, or the chain would stand upright over the dog
        lead.Position = place + Vector3.Up * (4 * TossHeight * flown * (1 - flown));
        quest.FollowLeadHand();
    }

    private void Curl(bool left, float curl, float weight)
    {
        var figure = Figure;
        for (var joint = left ? Bone.LeftIndex1 : Bone.RightIndex1; joint <= (left ? Bone.LeftLittle3 : Bone.RightLittle3); joint++)
            figure.CurlFinger(joint, curl, weight: weight);
    }
}
