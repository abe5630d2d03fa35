namespace Zumel.Tests.Pictures;

/// <summary>The boy and the seven children next door, four to a frame: from the front, half from the side, and from the side.</summary>
internal sealed class ChildrenStrip : Strip
{
    private const float Apart = 0.95f;          // m
    private const float Eyes = 1.95f;           // m over the ground

    private static readonly string[] children =
        ["boy", "neighbour_teal", "neighbour_plum", "neighbour_mustard", "neighbour_fir", "neighbour_carrot", "neighbour_berry", "neighbour_sky"];

    protected override int Columns => 2;

    protected override void Play()
    {
        Begin();
        Dad.Object.IsEnabled = false;
        var middle = Ground.Under(new(-16, 0, 5.8f), Plan.Estate);
        Watch(middle + new Vector3(0, Eyes, 3.6f), middle + Vector3.Up * Eyes, fieldOfView: 33);
        foreach (var turn in (float[])[0, 40, 80])
            foreach (var four in children.Chunk(4))
            {
                var stage = new Stage();
                for (var i = 0; i < four.Length; i++) stage.Figure(four[i], "boy/Idle", 0, middle + Vector3.Right * Apart * (1.5f - i), turn, "");
                Game.Seconds(0.3f);
                Shoot();
                stage.Clear();
            }
    }
}
