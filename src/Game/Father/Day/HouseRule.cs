namespace Zumel.Leisure;

/// <summary>In the first minute the boy belongs outdoors. Seen in the house, he is warned once and then chased out.</summary>
internal sealed class HouseRule(DadLeisureAI dad)
{
    private const float LookEverySeconds = 0.08f;
    private const float SecondsToLeave = 3;
    private const float SightRange = 22;        // m
    private const float FaceShare = 0.7f;       // of the way from the boy's middle to his crown
    private const int EnoughBlocks = 9;         // more cleared path blocks than this, and he may stay

    private double nextHouseLook;
    private double houseDeadline = -1;
    private bool houseWarned;
    private bool houseChased;
    private bool isLifted;

    /// <summary>He has called the boy in himself. For the rest of the run he can't send him out again.</summary>
    public void Lift() => isLifted = true;

    public void UpdateOpeningHouse()
    {
        if (isLifted || !dad.Opening.InInitialPeace)
        {
            TakeBackWarning();
            return;
        }
        if (Time.Now < nextHouseLook) return;
        nextHouseLook = Time.Now + LookEverySeconds;
        if (Controller.instance is not { } boy || ComputerPrank.Active is not { houseArea: not null } house) return;

        if (!house.InHouse(boy.Object.Position) || dad.Mood.Director is { ClearedPathBlockCount: > EnoughBlocks })
        {
            TakeBackWarning();
            houseChased = false;
        }
        else if (!houseChased && dad.CanReactToMischief && !SandboxDirector.ProtectsPlayer && Sees(boy)) SendOut(boy);
    }

    /// <summary>A head above the furniture is enough.</summary>
    private bool Sees(Controller boy)
    {
        var body = boy.Capsule.Bounds;
        return Sees(boy, body.Center) || Sees(boy, body.Center + Vector3.Up * (FaceShare * body.Size.Y / 2));
    }

    private bool Sees(Controller boy, Vector3 point) =>
        dad.SeesMischiefPoint(point, boy.Object, SightRange, requireFacing: true, difficultyAdjusted: false);

    private void SendOut(Controller boy)
    {
        if (!houseWarned)
        {
            houseWarned = true;
            houseDeadline = Time.Now + SecondsToLeave;
            ComputerPrank.Active?.Close();              // else its screen or note hides the warning
            boy.Get<PlayerInventory>()?.WarnLeaveHouse(houseDeadline);
        }
        else if (Time.Now >= houseDeadline) houseChased = dad.ReceiveProvocation(boy.Object, why: Grievance.InHouse);
    }

    private void TakeBackWarning()
    {
        if (houseDeadline >= 0) Controller.instance?.Get<PlayerInventory>()?.WarnLeaveHouse(0);
        houseDeadline = -1;
    }
}
