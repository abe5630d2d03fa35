namespace Zumel.Pranks;

/// <summary>Where the boy is in his use of the laptop.</summary>
public enum ComputerScreenPhase { Closed, Opening, Login, Desktop, Confirm, Working, Returning, Capturing, Note }
