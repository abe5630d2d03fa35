namespace Zumel.Survival;

/// <summary>What has spoiled the soup.</summary>
public enum SoupContaminant { None, Poop, RottenPickle }
