namespace Zumel.Leisure;

/// <summary>The moment he is in. It steers what he says and what others may do to him; the status text only tells of it.</summary>
internal enum DadPhase
{
    // On a visit.
    Choosing,
    Walking,
    Dressing,
    Preparing,
    Entering,
    Resting,
    Leaving,
    Inspecting,

    // He stands and protests.
    Stomping,

    // His seat is on fire.
    Burning,

    // He runs from something.
    Fleeing,

    // From the first bark to the tied chain.
    WithDog,

    // On the rocket, and until he is on his feet again.
    Flying,

    // In anger.
    BreakingOff,
    Chasing,
    Searching,
    Knocked,
    Slipping,
    Catching,
    Slapping,
    Throwing,
    Panting,
    Returning,
}
