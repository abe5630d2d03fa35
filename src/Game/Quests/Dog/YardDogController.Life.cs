namespace Zumel.YardDog;

// What the dog does while no quest holds it: it sits, roams, lies in its kennel and greets the boy.
public partial class YardDogController
{
    public enum Activity { SittingOutside, Wandering, EnteringKennel, SittingInside, LeavingKennel, GreetingPlayer }

    private const float KennelChance = 0.3f;
    private const float SitOnChance = 0.18f;
    private const float ForgetsBeyond = 1.5f;       // m more than it notices him from
    private const float CloseEnough = 0.32f;        // m from its place before the boy
    private const float CreepStride = 0.45f;        // m/s of the clip at scale 1
    private const float WagAngle = 22;              // degrees
    private const float WagSpeed = 15;              // radians a second

    public Vector2 restSeconds = new(5, 12);
    public Vector2 indoorRestSeconds = new(8, 19);
    public float greetingChance = 0.5f;
    public float noticeDistance = 6;                // m
    public float followDistance = 1.3f;             // m
    public float greetingSeconds = 6;
    public float greetingCooldown = 14;             // s
    public SoundClip[] happyBarkClips = [];
    public float barkVolume = 0.7f;
    public Vector2 barkPitch = new(0.95f, 1.08f);

    private Activity activity;
    private double deadline;
    private double nextGreeting;
    private bool nearLastFrame;
    private bool greetAfterExit;
    private int routeStage;                         // 0: to the doorway, 1: from there to the straw
    private Vector3 destination;
    private bool runsUp;                            // to whom it wants to stand before
    private SceneObject? tail;

    public Activity CurrentActivity => activity;
    public bool IsInside => activity == Activity.SittingInside;
    public bool UsesKennel => !QuestControlled && activity is Activity.EnteringKennel or Activity.SittingInside or Activity.LeavingKennel;

    private float PlayerDistance => player.Alive ? (player.Position - Object.Position).Flat.Length() : float.PositiveInfinity;

    protected override void FirstFrame()
    {
        if (!QuestControlled) Rest(inside: false);
    }

    protected override void Frame()
    {
        if (QuestControlled || Time.Delta <= 0 || !area.Alive || !doorway.Alive || !indoorRest.Alive || !outdoorRest.Alive) return;
        if (!player.Alive) player = Controller.instance?.Object;
        Notice();
        switch (activity)
        {
            case Activity.SittingOutside or Activity.SittingInside:
                PlayQuestAnimation(IsInside ? "Lie" : "Sit");
                if (IsInside) Face(doorway.Position, turnSpeed);
                if (Time.Now >= deadline) ChooseActivity();
                break;
            case Activity.Wandering when QuestMoveTo(destination, runSpeed):
                Rest(inside: false);
                break;
            case Activity.EnteringKennel when QuestMoveTo(routeStage == 0 ? doorway.Position : indoorRest.Position, walkSpeed):
                if (++routeStage > 1) Rest(inside: true);
                break;
            case Activity.LeavingKennel when QuestMoveTo(doorway.Position + doorway.Forward * CloseEnough * 2, walkSpeed):
                if (greetAfterExit) BeginGreeting();
                else Rest(inside: false);
                break;
            case Activity.GreetingPlayer:
                Greet();
                break;
        }
    }

    /// <summary>Each time he comes near, and not too often, it may be glad to see him.</summary>
    private void Notice()
    {
        if (PlayerDistance > noticeDistance + ForgetsBeyond) nearLastFrame = false;
        if (PlayerDistance >= noticeDistance || nearLastFrame) return;
        nearLastFrame = true;
        if (Time.Now < nextGreeting) return;
        nextGreeting = Time.Now + greetingCooldown;
        if (!Dice.Game.Chance(greetingChance)) return;
        if (!UsesKennel) BeginGreeting();
        else if (IsInside)
        {
            greetAfterExit = true;
            activity = Activity.LeavingKennel;
        }
    }

    private void Rest(bool inside)
    {
        var seconds = inside ? indoorRestSeconds : restSeconds;
        activity = inside ? Activity.SittingInside : Activity.SittingOutside;
        deadline = Time.Now + Dice.Game.Range(seconds.X, seconds.Y);
        blockedTime = 0;
    }

    private void ChooseActivity()
    {
        var chance = Dice.Game.Range(0f, 1f);
        routeStage = 0;
        if (IsInside) activity = Activity.LeavingKennel;
        else if (chance < KennelChance) activity = Activity.EnteringKennel;
        else if (chance < KennelChance + SitOnChance) Rest(inside: false);
        else Wander(RandomOutdoorPoint());
    }

    private void Wander(Vector3 to)
    {
        activity = Activity.Wandering;
        destination = to;
        blockedTime = 0;
    }

    private Vector3 RandomOutdoorPoint()
    {
        var place = Dice.Game.InDisc() * areaRadii;
        return ClampToArea(area!.PointToWorld(new(place.X, 0, place.Y + areaForwardOffset)));
    }

    private void Replan()
    {
        blockedTime = 0;
        if (QuestControlled || activity == Activity.GreetingPlayer) return;
        Wander(activity == Activity.Wandering ? RandomOutdoorPoint() : doorway!.Position);
    }

    /// <summary>Belly low, over the sill.</summary>
    private void Creep(ref Vector3 place, float speed)
    {
        var isOutside = Vector3.Dot(place - doorway!.Position, doorway.Forward) > 0;
        var depth = Maths.Unlerp(0, Vector3.Distance(doorway.Position, indoorRest!.Position), (place - doorway.Position).Flat.Length());
        var floor = isOutside ? FloorHeight(place) : Maths.Lerp(doorway.Position.Y, indoorRest.Position.Y, depth);
        place.Y = Maths.Ease(place.Y, floor, DogRootGroundFollow.WalkRate);
        PlayQuestAnimation("CrouchWalk", tempo: speed / (CreepStride * (animator?.Object.WorldScale.Z ?? 1)));
    }

    private void BeginGreeting()
    {
        activity = Activity.GreetingPlayer;
        deadline = Time.Now + greetingSeconds;
        greetAfterExit = false;
        blockedTime = 0;
        if (!voice.Alive || happyBarkClips.Length == 0) return;
        voice.Pitch = Dice.Game.Range(barkPitch.X, barkPitch.Y);
        voice.PlayOnce(Dice.Game.Pick(happyBarkClips), barkVolume);
    }

    private void Greet()
    {
        if (PlayerDistance >= noticeDistance || Time.Now >= deadline) Rest(inside: false);
        else StandBefore(player!.Position, followDistance, CloseEnough, turnSpeed);
    }

    /// <summary>Runs up to somebody, as far as the chain lets it, and faces him. Once it runs it comes all the way: else it trembles beside one who walks on.</summary>
    public void StandBefore(Vector3 somebody, float distance, float closeEnough, float degreesPerSecond)
    {
        var spot = ClampToArea(somebody - (somebody - Object.Position).Flat.Normalized * distance);
        var isThere = !runsUp && (spot - Object.Position).Flat.Length() <= closeEnough || QuestMoveTo(spot, runSpeed);
        runsUp = !isThere && blockedTime == 0;
        if (!isThere) return;
        PlayQuestAnimation("Idle");
        Face(somebody, degreesPerSecond);
    }

    private void Wag()
    {
        if (QuestControlled || activity != Activity.GreetingPlayer) return;
        tail?.LocalRotation *= Rotation.About(Vector3.Forward, WagAngle * (float)Math.Sin(WagSpeed * Time.Now));
    }
}
