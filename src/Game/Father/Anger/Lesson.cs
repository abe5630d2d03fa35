namespace Zumel.Leisure;

/// <summary>What helped his mood, or did not, where the boy could hardly see why.</summary>
public enum Lesson
{
    SnowyWay,
    BathWentCold,
    EnoughPath,
    BucketWentCold,
}
