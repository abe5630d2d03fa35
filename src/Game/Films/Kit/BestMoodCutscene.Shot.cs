namespace Zumel.Cutscenes;

public partial class BestMoodCutscene
{
    /// <summary>Where the camera is and what it looks at, at one moment of a shot. The field of view is vertical.</summary>
    public record struct Key(float time, Vector3 position, Vector3 focus, float fov);

    /// <summary>A camera move. Its time runs from 0 to 1; its keys may stand in any order.</summary>
    public sealed class Shot(Key a, Key b)
    {
        public Key[] keys = [a, b];
        public Curve? ease = new((0, 0), (1, 1));

        public Key Sample(float t)
        {
            Key? before = null;
            Key? after = null;
            foreach (var key in keys)
            {
                if (key.time <= t && !(key.time < before?.time)) before = key;
                if (key.time >= t && !(key.time > after?.time)) after = key;
            }
            if (before is not { } lower || after is not { } upper) return before ?? after ?? default;

            var share = Maths.Unlerp(lower.time, upper.time, t);
            if (ease is { IsEmpty: false }) share = Math.Clamp(ease.At(share), 0, 1);
            return new(
                t,
                Vector3.Lerp(lower.position, upper.position, share),
                Vector3.Lerp(lower.focus, upper.focus, share),
                Maths.Lerp(lower.fov, upper.fov, share));
        }
    }
}
