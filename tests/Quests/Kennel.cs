namespace Zumel.Tests;

/// <summary>The boy at the kennel.</summary>
internal static class Kennel
{
    public static DogQuest Quest => Scenes.Find<DogQuest>(inactiveToo: true)!;
    public static YardDogController Dog => Quest.dog;
    public static Vector3 DogMiddle => Quest.DogPosition + Vector3.Up * 0.65f;

    /// <summary>So many metres before the kennel, and to its right.</summary>
    public static Vector3 Before(float ahead, float aside = 0) => Dog.area!.PointToWorld(new(aside, 0.3f, ahead));

    extension(Chores boy)
    {
        public void FaceDog()
        {
            boy.Face(Before(5.4f, 0.5f), DogMiddle);
            boy.LookAt(DogMiddle);
        }

        public void FillDish()
        {
            if (Quest.dish!.Owner == null) Assert.True(Chores.Pockets.TryPickup(Quest.dish, select: true));
            Chores.CookSoup();
            boy.FacePot();
            boy.Use();
        }

        public void FeedDog()
        {
            boy.FillDish();
            boy.FaceDog();
            boy.Use();
            Assert.Equal(DogQuest.Phase.Eating, Quest.CurrentPhase);
        }

        public void BeginCut()
        {
            if (!Chores.Pockets.SelectItem("chain_pliers")) boy.Give("chain_pliers");
            boy.FaceDog();
            boy.Use();
            Assert.Equal(DogQuest.Phase.Cutting, Quest.CurrentPhase);
        }
    }
}
