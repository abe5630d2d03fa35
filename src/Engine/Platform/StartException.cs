namespace Zumel.Engine;

/// <summary>The game cannot start here. The message tells the player what is missing.</summary>
internal sealed class StartException(string message, StartFault fault = StartFault.Other) : Exception(message)
{
    public StartFault Fault => fault;
}
