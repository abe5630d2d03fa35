namespace Zumel.Progression;

/// <summary>What an advertising network tells of an advert.</summary>
public enum AdNotice { Loaded, Shown, Clicked, Closed, Expired, ShowFailed, FailedToLoad }
