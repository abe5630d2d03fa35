/*
 * Sends GateCrasher down his road through the inherited Reach, with "pt".
 */
namespace Zumel.Tests.Roads;

public sealed class GateCrasherTests : RoadTests
{
    [Fact]
    public void He_takes_the_back_gate_apart_and_walks_out() => Reach<GateCrasher>("pt");
}
