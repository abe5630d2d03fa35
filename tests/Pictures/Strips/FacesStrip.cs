/*
 * Stands one figure still and photographs its head from many sides while eyes, lids and face
 * shapes are set by hand. The private Shoot stores the wanted lids and aim in fields, and a
 * callback on the stage reads them to pose the eyes. Play must fill the other fields before the
 * first Shoot.
 */
namespace Zumel.Tests.Pictures;

/// <summary>One face at arm's length: every stage of a blink, looks to all sides, from the front to the side, and what it can wear.</summary>
internal sealed class FacesStrip(string model, float eyes) : Strip
{
    private const float Distance = 1.15f;       // m
    private static readonly Vector3 place = new(-16, 0, 5.8f);

    private Eyes living = null!;
    private SkinnedVisual[] skins = [];
    private Vector3 feet;
    private Vector3? aim;
    private float shut;

    protected override int Columns => 5;

    protected override void Play()
    {
        Begin();
        Dad.Object.IsEnabled = false;
        var stage = new Stage();
        feet = Ground.Under(place, Plan.Estate);
        var figure = stage.Figure(model, "father/Idle", 0, feet, 0, "");
        skins = [.. figure.Object.AllBelow<SkinnedVisual>()];
        // The figure's own eye control is switched off so that it does not work against the eyes
        // posed here.
        figure.Need<LivingEyes>().IsEnabled = false;
        living = new(figure);
        // The callback reads the fields whenever it runs, so a later Shoot changes the eyes
        // without a new one.
        stage.After(() => living.Show(aim, shut: shut, stares: true));

        foreach (var share in (float[])[0, 0.25f, 0.5f, 0.75f, 1]) Shoot(15, share);
        foreach (var way in (Vector3[])[new(-1, 0, 1.2f), new(1, 0, 1.2f), new(0, 0.6f, 1), new(0, -0.6f, 1)]) Shoot(0, 0, way);
        Shoot(0, 1);
        foreach (var angle in (float[])[45, 80, 100, -60]) Shoot(angle, 0);
        Shoot(80, 1);
        foreach (var look in (string[])["Angry", "Smile", "Smug", "Surprised", "MouthOpen"]) Shoot(20, 0, look: look);
        stage.Clear();
    }

    private void Shoot(float angle, float shut, Vector3 way = default, string look = "")
    {
        var head = feet + Vector3.Up * eyes;
        this.shut = shut;
        // No way given means no aim. Otherwise the point lies three times the way from the head:
        // (1, 0, 1.2) becomes 3 aside and 3.6 ahead.
        aim = way == default ? null : head + way * 3;
        // Writes every shape on each call, so no look is left over from the picture before.
        foreach (var skin in skins)
            for (var shape = 0; shape < skin.Mesh!.Morphs.Length; shape++) skin.SetMorph(shape, skin.Mesh.Morphs[shape].Name == look ? 100 : 0);
        Watch(head + Vector3.Transform(Vector3.Forward, Rotation.Euler(0, angle, 0)) * Distance, head, fieldOfView: 42);
        Game.Seconds(0.3f);
        Shoot();
    }
}
