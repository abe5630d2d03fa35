namespace Zumel.Cutscenes;

public partial class BestMoodCutscene
{
    /// <summary>Where the camera is and what it looks at, at one moment of a shot. The field of view is vertical.</summary>
    public record struct Key(float time, Vector3 position, Vector3 focus, float fov);

    /// <summary>A camera move. Its time runs from 0 to 1; its keys may stand in any order.</summary>
    public sealed class Shot(Key a, Key b)
    {
        private const float FramedAspect = 1.55f;       // a narrower screen shows the same width, and more height
        private const float NarrowestFov = 10;
        private const float WidestFov = 120;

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

        /// <summary>Without keys the camera stays as it is.</summary>
        public void Aim(Camera view, float time, Matrix4x4 space)
        {
            if (keys is not [_, ..]) return;
            var key = Sample(time);
            var position = Vector3.Transform(key.position, space);
            var way = Vector3.Transform(key.focus, space) - position;
            view.Object.Place(position, Rotation.Look(way.LengthSquared() < 1e-6f ? view.Object.Forward : way));
            view.FieldOfView = Widened(view, Math.Clamp(key.fov, NarrowestFov, WidestFov));
        }

        public static float Widened(Camera view, float fov)
        {
            var slope = MathF.Tan(float.DegreesToRadians(fov / 2)) * FramedAspect / view.Aspect;
            return MathF.Max(fov, 2 * float.RadiansToDegrees(MathF.Atan(slope)));
        }
    }
}
