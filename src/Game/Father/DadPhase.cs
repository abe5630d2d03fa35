namespace Zumel.Leisure;

/// <summary>What he is taken up with: one thing at a time. A new visit or episode adds its name here.</summary>
internal enum DadBusy { Nothing, Switching, Home, Laptop, Toilet, Anger, Knockdown }

/// <summary>The moment he is in. It steers what he says and what others may do to him; the status text only tells of it.</summary>
internal enum DadPhase
{
    Choosing, Walking, Dressing, Preparing, Entering, Resting, Leaving,                 // on a visit
    Stomping,                                                                           // stands and protests
    BreakingOff, Chasing, Searching, Knocked, Slipping, Catching, Slapping, Throwing, Panting, Returning // in anger
}
