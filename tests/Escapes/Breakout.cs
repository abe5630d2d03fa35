namespace Zumel.Tests;

/// <summary>The boy at the back gate, by keys and mouse.</summary>
internal static class Breakout
{
    public static BackGateEscape Gate => Scenes.Find<BackGateEscape>()!;
    public static BucketBoilingStation Hob => Scenes.Find<BucketBoilingStation>()!;
    public static BackGatePart Bolt => Gate.Below<GateThawVisual>()!.Need<BackGatePart>();
    public static BackGatePart Leaf => Gate.door!.leafBody!.Need<BackGatePart>();
    public static GateNail[] Nails => [.. Gate.boards.SelectMany(board => board.fasteners)];

    /// <summary>Just before the drift.</summary>
    public static Vector3 AtGate => Gate.Object.PointToWorld(new(0, 0.2f, -2.6f));
    public static Vector3 Outside => Gate.Object.PointToWorld(new(0, 0.2f, 3));

    public static Vector3 Middle(Component part) => part.Need<Shape>().Bounds.Center;

    extension(Chores boy)
    {
        public void Take(string id)
        {
            if (Chores.Pockets.CountItem(id) == 0) boy.Give(id);
            else boy.Select(id);
        }

        public void TakeHotWater()
        {
            boy.GiveWater().Heat();
            Chores.Pockets.RefreshSelection();
        }

        /// <summary>What he is told when he tries it.</summary>
        public string Try(GateWork part)
        {
            boy.LookAt(part == Leaf ? Leaf.Object.PointToWorld(new(-1, 2.3f, 0)) : Middle(part));
            Assert.Same(part, Chores.Pockets.InteractionTarget);
            boy.Use();
            return Chores.Pockets.Prompt;
        }

        /// <summary>Tells how many seconds it took.</summary>
        public float Work(TestGame game, GateWork part, Vector3? aim = null)
        {
            boy.LookAt(aim ?? Middle(part));
            var began = Time.Now;
            boy.Hold();
            Assert.True(part.ShowsProgress, $"{part.Name}: {Chores.Prompt}");
            game.Until(() => !part.ShowsProgress, within: 5);
            var seconds = Time.Since(began);
            boy.LetGo();
            Assert.True(part.Completed, part.Name);
            return seconds;
        }

        public void Muffle(TestGame game)
        {
            boy.Take(ItemIds.Rag);
            boy.Work(game, Gate.bell!);
        }

        public void PullNails(TestGame game)
        {
            boy.Take(ItemIds.Crowbar);
            foreach (var nail in Nails.Where(nail => !nail.Completed)) boy.Work(game, nail);
        }

        public void CutWire(TestGame game)
        {
            boy.Take(ItemIds.Pliers);
            boy.Work(game, Gate.wires[0]);
        }

        public void Oil(TestGame game)
        {
            boy.Take("oil_can");
            foreach (var hinge in Gate.hinges) boy.Work(game, hinge);
        }

        public void Thaw(TestGame game)
        {
            boy.TakeHotWater();
            boy.Work(game, Bolt);
        }

        /// <summary>Tells how many strokes it took.</summary>
        public int DigOut(TestGame game)
        {
            boy.Take("snow_shovel");
            var strokes = 0;
            for (; !Gate.snow!.Cleared && strokes < 20; strokes++)
            {
                boy.LookAt(Gate.snow.chunks.Last(chunk => chunk.IsEnabled).Need<Shape>().Bounds.Center);
                game.Press(Key.MouseLeft);
                game.Seconds(1.2f);
            }
            return strokes;
        }

        public void OpenGate(TestGame game)
        {
            boy.Face(AtGate, Outside);
            boy.Muffle(game);
            boy.PullNails(game);
            boy.CutWire(game);
            boy.DigOut(game);
            boy.Oil(game);
            boy.Thaw(game);
            boy.Try(Leaf);
            game.Until(() => Gate.door!.OpenFraction == 1, within: 2);
        }
    }
}
