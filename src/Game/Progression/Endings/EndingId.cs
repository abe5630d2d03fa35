namespace Zumel.Progression;

/// <summary>The ways out of the yard.</summary>
public enum EndingId { None, Expelled, BestMood, BackGate, Car, LivingSnowman }
