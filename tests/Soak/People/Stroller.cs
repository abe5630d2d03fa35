namespace Zumel.Tests.Soak;

/// <summary>Only walks about and looks at things.</summary>
internal sealed class Stroller(int seed) : QuietBoy(seed);
