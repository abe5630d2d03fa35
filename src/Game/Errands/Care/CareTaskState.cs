namespace Zumel.Leisure;

/// <summary>How far an errand has come. One that the boy declines counts as expired, and as refused besides.</summary>
public enum CareTaskState { None, Pending, Completed, Expired, Declined, Cancelled }
