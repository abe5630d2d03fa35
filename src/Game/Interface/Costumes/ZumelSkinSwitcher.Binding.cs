namespace Zumel.Interface;

// How a costume's mesh gets onto the bones of a figure.
public partial class ZumelSkinSwitcher
{
    private const string Anchor = "Hips";
    private const float BindTolerance = 0.015f;
    private const float ShortestNormal = 0.00001f;

    public static string BoneKey(string name) => name[(name.LastIndexOf(':') + 1)..];
    public static string ShapeKey(string name) => name[(name.LastIndexOf('.') + 1)..];
    public static T[] Join<T>(T[] body, T[] outfit) => [.. body, .. outfit];

    /// <summary>A new mesh that can stand in for <paramref name="targetMesh"/>: on its bones, and with its shapes in their order.</summary>
    /// <exception cref="InvalidDataException">The costume was not made for this figure.</exception>
    public static Mesh ConvertMesh(ZumelSkinDefinition definition, Mesh targetMesh, SceneObject?[] targetBones)
    {
        if (definition is not { mesh: { } outfit, boneNames: { } names } || outfit.BindPoses.Length != names.Length)
            throw new InvalidDataException("Invalid costume bind poses: " + definition.id);
        var map = MapBones(names, targetBones);
        var toBody = FindMove(definition, targetMesh, map);
        Matrix4x4.Invert(toBody, out var back);
        var turnNormals = Matrix4x4.Transpose(back);

        var mesh = definition.sharedBody is { } body ? Joined(body, outfit) : outfit.Copy();
        mesh.Name = $"Zumel {definition.id} (bound)";
        mesh.Faces = [mesh.Faces.Aggregate(Join)];
        foreach (ref var point in mesh.Points.AsSpan()) point = Vector3.Transform(point, toBody);
        foreach (ref var normal in mesh.Normals.AsSpan())
        {
            normal = Vector3.TransformNormal(normal, turnNormals);
            normal = normal.Length() < ShortestNormal ? default : Vector3.Normalize(normal);
        }
        foreach (ref var skin in mesh.Skin.AsSpan()) skin = (map[skin.A], map[skin.B], map[skin.C], map[skin.D], skin.Weights);
        mesh.BindPoses = targetMesh.BindPoses;
        mesh.BoneNames = targetMesh.BoneNames;
        mesh.Morphs = Array.ConvertAll(targetMesh.Morphs, wanted =>
        {
            var (points, normals) = FindShape(definition.sharedBody ?? outfit, wanted.Name);
            return (wanted.Name, Turned(points, toBody, mesh.Points.Length), Turned(normals, turnNormals, mesh.Points.Length));
        });
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>For each bone of the costume, its place among those of the figure.</summary>
    private static int[] MapBones(string[] names, SceneObject?[] targetBones)
    {
        Dictionary<string, int> places = [];
        for (var i = 0; i < targetBones.Length; i++)
            if (targetBones[i] is { } bone) places[BoneKey(bone.Name)] = i;
        return Array.ConvertAll(names, name =>
            places.TryGetValue(BoneKey(name), out var place) ? place : throw new InvalidDataException("Missing bone: " + name));
    }

    /// <summary>From the costume to the body. The hips tell it, and all other bones must agree.</summary>
    private static Matrix4x4 FindMove(ZumelSkinDefinition definition, Mesh targetMesh, int[] map)
    {
        var names = definition.boneNames!;
        var hips = Array.FindLastIndex(names, name => BoneKey(name) == Anchor);
        if (hips < 0) throw new InvalidDataException("Costume has no Hips bone");
        var move = MoveOf(hips);
        for (var bone = 0; bone < names.Length; bone++)
            if (!IsSmall(MoveOf(bone) - move)) throw new InvalidDataException($"Skeleton bind mismatch: {definition.id}/{names[bone]}");
        return move;

        Matrix4x4 MoveOf(int bone)
        {
            Matrix4x4.Invert(targetMesh.BindPoses[map[bone]], out var fromBone);
            return definition.mesh!.BindPoses[bone] * fromBone;
        }
    }

    private static bool IsSmall(Matrix4x4 difference) =>
        Enumerable.Range(0, 16).All(element => MathF.Abs(difference[element / 4, element % 4]) <= BindTolerance);

    private static Mesh Joined(Mesh body, Mesh outfit)
    {
        var mesh = body.Copy();
        mesh.Points = Join(body.Points, outfit.Points);
        mesh.Normals = Join(body.Normals, outfit.Normals);
        mesh.Uv = Join(body.Uv, outfit.Uv);
        mesh.Colors = Join(body.Colors, outfit.Colors);
        mesh.Grain = Join(body.Grain, outfit.Grain);
        mesh.Skin = Join(body.Skin, outfit.Skin);
        mesh.Faces = Join(body.Faces, Array.ConvertAll(outfit.Faces, part => Array.ConvertAll(part, corner => corner + body.Points.Length)));
        return mesh;
    }

    private static (Vector3[] Points, Vector3[] Normals) FindShape(Mesh source, string name)
    {
        foreach (var shape in source.Morphs)
            if (ShapeKey(shape.Name).Equals(ShapeKey(name), StringComparison.OrdinalIgnoreCase)) return (shape.Points, shape.Normals);
        throw new InvalidDataException("Missing face morph: " + name);
    }

    /// <summary>The points beyond those of the shape stay where they are.</summary>
    private static Vector3[] Turned(Vector3[] offsets, Matrix4x4 turn, int count)
    {
        var turned = new Vector3[count];
        for (var i = 0; i < offsets.Length; i++) turned[i] = Vector3.TransformNormal(offsets[i], turn);
        return turned;
    }
}
