/*
 * Runs the check of PagesTests on the same scenes, with touch on.
 */
namespace Zumel.Tests.Interface;

public class PagesByTouchTests
{
    [Theory]
    [MemberData(nameof(PagesTests.Groups), MemberType = typeof(PagesTests))]
    public void Everything_can_be_read_on_a_phone(int scene) => PagesTests.Read(scene, byTouch: true);
}
