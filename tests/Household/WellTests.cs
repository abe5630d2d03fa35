using static Zumel.Tests.Chores;
using static Zumel.WellMinigame;

namespace Zumel.Tests;

public sealed class WellTests : HouseworkTests
{
    public WellTests() => BeginWork();

    [Fact]
    public void The_bucket_goes_down_by_itself_and_comes_up_while_he_holds_the_key()
    {
        Chores.Face(AtWell, new(-12.4f, 0.4f, -9.3f));
        Chores.Use();
        Chores.FaceWell();
        Assert.Equal("E (Опустить)", Prompt);
        var creak = Well.Object.Find("Well winch creak")!.Need<Speaker>();
        var splashes = 0;
        Well.hoist!.onLowered.Add(() => splashes++);

        Chores.Use();
        var began = Time.Now;
        Assert.True(WasChore && Held == null && creak.IsPlaying);
        Game.Until(() => Well.State == Phase.ReadyToRaise, within: 4);
        Assert.InRange(Time.Since(began), 2.7f, 3.2f);
        Game.Seconds(1);
        Assert.Equal(("Удерживать E (Поднять)", 1, false), (Prompt, splashes, creak.IsPlaying));

        Chores.Hold();
        Game.Until(() => Well.Progress > 0.6f, within: 2);
        Assert.Equal("Поднимаем ведро", Well.ProgressLabel);
        Chores.LetGo();
        Game.Seconds(0.8f);
        Assert.Equal(-1.92f, Well.hoist.LiftVelocity, 0.01f);

        Chores.Hold();
        Game.Until(() => Held != null, within: 3);
        Assert.Equal(("Ведро с водой", Phase.Empty, true), (Pockets.SelectedItem!.DisplayName, Well.State, WasChore));
        Chores.LetGo();
        Chores.LookAt(Winch with { Y = 1.3f });
        Assert.Equal("", Prompt);
        Chores.Use();
        Assert.StartsWith("Нужно пустое ведро", Prompt);
        Assert.Equal(WaterBucketItem.WaterId, Held);

        WaterBucketItem.HeldBy(Pockets)!.SetFilled(false);
        Game.Seconds(0.4f);
        Chores.Hold();                          // from the first press on
        Game.Until(() => Held == WaterBucketItem.WaterId, within: 7);
    }

    [Fact]
    public void Without_a_bucket_he_looks_over_the_well_undisturbed_and_reads_at_its_rim_where_one_stands()
    {
        Chores.FaceWell();
        Assert.Equal("", Prompt);
        Chores.LookAt(Winch with { Y = 1.3f });
        Assert.Equal("Нужно пустое ведро / Рядом", Prompt);
        Chores.Give(WaterBucketItem.EmptyId);
        Chores.LookAt(Winch);
        Assert.Equal("E (Опустить)", Prompt);
    }

    [Fact]
    public void With_full_pockets_it_waits_at_the_top_until_he_looks_away()
    {
        Chores.Give(WaterBucketItem.EmptyId);
        Chores.LowerBucket();
        FillPockets();
        Chores.Hold();
        Game.Until(() => Well.State == Phase.ReadyToCollect, within: 4);
        Chores.LetGo();
        Chores.Use();
        Assert.Equal("Нужно место для ведра", Prompt);

        Chores.LookAt(AtWell + Vector3.Right * 5);
        Game.Until(() => Well.State == Phase.ReadyToRaise, within: 5);
        Pockets.SelectSlot(3);
        Pockets.ConsumeSelected();
        Chores.LookAt(Winch);
        Chores.Hold();
        Game.Until(() => Held == WaterBucketItem.WaterId, within: 4);
        Assert.Equal(3, Pockets.SelectedIndex);
    }

    [Theory]
    [InlineData("pause")]
    [InlineData("capture")]
    [InlineData("long frames")]
    public void Whatever_comes_between_he_gets_his_one_bucket_back(string how)
    {
        Chores.Give("hammer");
        Chores.Give(WaterBucketItem.EmptyId);
        var pocket = Pockets.SelectedIndex;
        Pockets.RemoveAllItems("hammer");
        Chores.LowerBucket();
        foreach (var moment in new Func<bool>[] { () => Well.Progress > 0.5f, () => Well.State is Phase.Collecting or Phase.Empty })
        {
            Chores.Hold();
            Game.Until(moment, within: 4);
            Interrupt(how);
            Chores.LetGo();
        }
        Game.Seconds(0.3f);
        Assert.Equal((1, 0, Phase.Empty), (Pockets.CountItem(WaterBucketItem.WaterId), Pockets.CountItem(WaterBucketItem.EmptyId), Well.State));
        Assert.Equal(WaterBucketItem.WaterId, Pockets.GetItem(pocket)?.ItemId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_well_that_is_switched_off_gives_the_bucket_back_or_leaves_it_within_reach(bool hasFullPockets)
    {
        var bucket = Chores.Give(WaterBucketItem.EmptyId);
        Chores.LowerBucket();
        if (hasFullPockets) FillPockets();
        Chores.Face(OnPath, Winch);
        Well.IsEnabled = false;
        Game.Seconds(2);
        Assert.Equal((WaterBucketItem.WaterId, !hasFullPockets), (bucket.ItemId, bucket.Owner.Alive));
        Assert.True(!hasFullPockets || bucket.IsActive && bucket.Object.Position.Y < 1);
    }
}
