namespace Zumel.Leisure;

/// <summary>What the father may ask the boy to bring or mend.</summary>
public enum CareTaskKind { None, Remote, Virus, Towel, ToiletPaper }
