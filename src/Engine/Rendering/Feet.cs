namespace Zumel.Engine;

/// <summary>Watches the feet of a figure: where one comes to rest while the figure goes on, it leaves a print.</summary>
internal sealed class Feet(Skeleton figure)
{
    private const float Still = 0.6f;           // metres a second over the ground
    private const float Lifted = 1.2f;          // metres a second over the ground
    private const float ShoeToLeg = 0.26f;                  // length of the shoe to that from hip to foot

    private readonly (SceneObject? Foot, SceneObject? Toes)[] feet =
        [(figure.Find(Bone.LeftFoot), figure.Find(Bone.LeftToes)), (figure.Find(Bone.RightFoot), figure.Find(Bone.RightToes))];
    private readonly Vector3[] before = new Vector3[2];
    private readonly bool[] isDown = [true, true];
    private int watchedIn;

    public void Watch()
    {
        if (!figure.LeavesPrints || Time.Delta <= 0 || watchedIn == Time.Frame) return;      // several things may share his bones
        watchedIn = Time.Frame;
        for (var i = 0; i < 2; i++)
        {
            if (feet[i].Foot is not { } foot) continue;
            var place = foot.Position;
            var last = before[i];
            before[i] = place;
            var speed = Vector3.Distance(place, last) / Time.Delta;
            if (speed > Lifted) isDown[i] = false;
            else if (speed < Still && !isDown[i])
            {
                isDown[i] = true;
                var toes = feet[i].Toes?.Position ?? place + figure.Object.Forward;
                var length = ShoeToLeg * Vector3.Distance(figure.Find(Bone.Hips)!.Position, place);
                Footprints.Press((place + toes) / 2, toes - place, length, side: i == 0 ? -1 : 1);
            }
        }
    }
}
