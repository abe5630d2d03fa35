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

    [Fact]
    public void The_kitchen_chair_carries_him_to_the_table_and_is_put_back_as_it_stood()
    {
        Begin();
        var (station, chair) = (Dad.stations[0], Scenes.Active.Create("Chair"));
        var (seat, crooked) = (station.pose!, Rotation.Euler(0, 17, 0));
        chair.Place(seat.Position, crooked);
        var motions = new KitchenChair(Dad, station, chair);
        Dad.Body.TakeOver();
        void Ends(Steps motion, float back)
        {
            Dad.CancelActivityFlow();
            var routine = Dad.Run(motion);
            Game.Until(() => !routine.IsRunning, within: 1);
            Assert.True(Vector3.Distance(seat.Position - seat.Forward * back, chair.Position) < 0.001f);
        }
        Ends(motions.MoveChairOnly(outward: true), 0.95f);
        Ends(motions.HomeChairSlide(inward: true, 0.85f), 0);
        Ends(motions.HomeChairSlide(inward: false, 0.85f), 0.95f);
        Assert.True(Vector3.Distance(chair.Position, Dad.Body.Position) < 0.001f);
        Ends(motions.MoveChairOnly(outward: false), 0);
        Assert.True(Rotation.Angle(crooked, chair.Rotation) < 0.1f);
    }
}
