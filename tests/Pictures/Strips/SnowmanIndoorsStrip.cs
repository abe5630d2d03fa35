namespace Zumel.Tests.Pictures;

/// <summary>The living snowman comes up the steps, through the front door and into the kitchen after the boy.</summary>
internal sealed class SnowmanIndoorsStrip : Strip
{
    protected override void Play()
    {
        Begin();
        var chores = new Chores(Game);
        chores.SendFatherAway();
        PutBoy(Chores.AtStove);
        var snowman = Snowmen.Wake(new(-12, 0, -8)).Object;
        for (var i = 0; i < 9; i++)
        {
            Game.Seconds(0.9f);
            var path = snowman.Need<Walker>().Path.Corners;
            var ahead = path.Count > 1 ? Maths.Towards(snowman.Position, path[1], 4) : Boy.Object.Position;
            if (Vector3.Distance(ahead, snowman.Position) < 3) ahead = snowman.Position + (snowman.Position - ahead).Normalized * 3;
            var (eye, chest) = (ahead + Vector3.Up * 2.3f, snowman.Position + Vector3.Up * 1.7f);
            foreach (var hit in Physics.Between(eye, chest))
                if (!hit.Shape.Object.IsBelow(snowman)) eye = Maths.Towards(hit.Point, chest, 0.3f);      // not from behind a wall
            Watch(eye, chest, fieldOfView: 75);
            Shoot();
        }
    }
}
