namespace Zumel.Leisure;

/// <summary>How he walked before a mishap made him run, to be put back afterwards.</summary>
internal readonly record struct WalkerPace(float Speed, float Acceleration, float TurnSpeed, float StopDistance, bool BrakesAtEnd)
{
    public static WalkerPace Of(Walker agent) => new(agent.Speed, agent.Acceleration, agent.TurnSpeed, agent.StopDistance, agent.BrakesAtEnd);

    public void Put(Walker agent)
    {
        agent.Speed = Speed;
        agent.Acceleration = Acceleration;
        agent.TurnSpeed = TurnSpeed;
        agent.StopDistance = StopDistance;
        agent.BrakesAtEnd = BrakesAtEnd;
    }
}
