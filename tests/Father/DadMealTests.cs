namespace Zumel.Tests;

public sealed class DadMealTests : FatherTests
{
    [Fact]
    public void He_misses_his_soup_once_a_visit()
    {
        Begin();
        var table = Scenes.Active.Create("Table").Add(new DadActivityStation { activity = DadActivityKind.Borscht });
        string Arrive()
        {
            Dad.Now(DadPhase.Walking, "");
            Assert.False(Dad.Meals.ObserveFoodOnArrival(table, ready: false));
            return Dad.State;
        }
        Assert.Equal(["Пришёл: борщ не готов", ""], [Arrive(), Arrive()]);
        Dad.Meals.BeginObservedVisit(table);
        Assert.Equal("Пришёл: борщ не готов", Arrive());
    }
}
