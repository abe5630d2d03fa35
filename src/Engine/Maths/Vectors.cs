namespace Zumel.Engine;

public static class Vectors
{
    private const float Shortest = 1e-5f;       // what is shorter has no direction

    extension(Vector3 v)
    {
        public static Vector3 Up => Vector3.UnitY;
        public static Vector3 Forward => Vector3.UnitZ;
        public static Vector3 Right => Vector3.UnitX;

        /// <summary>One metre long; zero when there is no direction.</summary>
        public Vector3 Normalized
        {
            get
            {
                var length = v.Length();
                return length > Shortest ? v / length : Vector3.Zero;
            }
        }

        /// <summary>Without its height.</summary>
        public Vector3 Flat => v with { Y = 0 };

        /// <summary>What lies in the plane with this normal.</summary>
        public Vector3 Along(Vector3 normal)
        {
            var square = normal.LengthSquared();
            return square > Shortest * Shortest ? v - normal * (Vector3.Dot(v, normal) / square) : v;
        }
    }

    extension(Quaternion)
    {
        /// <summary>Turns a vector. An empty rotation is no turn.</summary>
        public static Vector3 operator *(Quaternion q, Vector3 v)
        {
            var axis = new Vector3(q.X, q.Y, q.Z);
            var side = 2 * Vector3.Cross(axis, v);
            return v + q.W * side + Vector3.Cross(axis, side);
        }
    }
}
