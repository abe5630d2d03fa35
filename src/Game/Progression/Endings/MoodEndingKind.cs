namespace Zumel.Progression;

/// <summary>Endings that come from the father's mood; numbered as in <see cref="EndingId"/>.</summary>
public enum MoodEndingKind { None, Expelled, BestMood }
