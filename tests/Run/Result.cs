namespace Zumel.Tests.Run;

/// <summary>How one test went. Without an error it passed, unless it was skipped.</summary>
internal sealed record Result(string Class, string Test, float Seconds, string? Error = null, bool IsSkipped = false);
