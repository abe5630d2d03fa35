/*
 * Brings the boy nearer to the dog in steps, feeds it, and waits for the quest to turn calm before
 * the chain is cut. He is then moved away to the stove, and the camera goes with the dog.
 */
using static Zumel.Tests.Kennel;

namespace Zumel.Tests.Pictures;

/// <summary>From the growl to the cut chain, through the boy's eyes.</summary>
internal sealed class DogMealStrip : Strip
{
    protected override void Play()
    {
        Begin();
        var boy = new Chores(Game);
        boy.SendFatherAway();
        boy.Face(Before(8.3f, -2), DogMiddle);
        Shoot();
        boy.Face(Before(3, -4.2f), DogMiddle);
        Game.Seconds(1.5f);
        // Aims afresh, as the dog may have moved in the meantime.
        boy.LookAt(DogMiddle);
        Shoot();
        boy.FillDish();
        boy.FaceDog();
        Game.Seconds(1);
        boy.LookAt(DogMiddle);
        Shoot();
        boy.Use();
        Game.Until(() => Dog.animator!.State == "EatFromBowl");
        boy.Face(Before(4.4f, 2), DogMiddle);
        Shoot();
        Game.Until(() => Quest.CurrentPhase == YardDog.DogQuest.Phase.Calm);
        boy.BeginCut();
        Game.Seconds(0.26f);
        Shoot(2, apart: 0.3f);
        PutBoy(Chores.AtStove);
        for (var i = 0; i < 3; i++)
        {
            Game.Seconds(0.38f);
            // Worked out on each pass from the dog's present place and heading.
            Watch(DogMiddle + Dog.Object.Right * 4 + Vector3.Up * 1.2f, DogMiddle - Dog.Object.Forward * 0.6f);
            Shoot();
        }
    }
}
