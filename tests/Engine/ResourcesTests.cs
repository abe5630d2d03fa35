namespace Zumel.Tests;

public class ResourcesTests
{
    [Fact]
    public void A_figure_stands_in_its_skin_and_faces_forward()
    {
        var father = Resources.Load<SceneObject>("models/father_house")!.Clone();
        var skeleton = father.Need<Skeleton>();
        var left = skeleton.Find("mixamorig:LeftHand")!.Position;
        Assert.True(left.X < -1 && skeleton.Find("mixamorig:LeftToeBase")!.Position.Z > 0.1f, $"left hand at {left}");

        foreach (var visual in father.AllBelow<SkinnedVisual>(inactiveToo: true))
        {
            var mesh = visual.Mesh!;
            Assert.Same(skeleton, visual.Skeleton);
            for (var i = 0; i < mesh.BindPoses.Length; i++)         // at rest the skin stays where it was modelled
            {
                var rest = Vector3.Transform(mesh.Points[0], mesh.BindPoses[i] * skeleton.Find(mesh.BoneNames[i])!.ToWorld);
                Assert.True((rest - mesh.Points[0]).Length() < 0.001f, mesh.BoneNames[i]);
            }
        }
        Assert.Contains("Smile", father.Below<SkinnedVisual>(true)!.Mesh!.Morphs.Select(m => m.Name));
    }

    [Fact]
    public void Every_model_loads_with_its_faces_outwards()
    {
        var models = Resources.LoadAll<Model>("models");
        Assert.NotEmpty(models);
        foreach (var mesh in models.SelectMany(MeshesOf))
        {
            var (outwards, all) = (0, 0);
            foreach (var corners in mesh.Faces)
                for (var i = 0; i < corners.Length; i += 3, all++)
                {
                    var (a, b, c) = (mesh.Points[corners[i]], mesh.Points[corners[i + 1]], mesh.Points[corners[i + 2]]);
                    if (Vector3.Dot(Vector3.Cross(b - a, c - a), mesh.Normals[corners[i]]) >= 0) outwards++;
                }
            Assert.True(outwards > all * 0.9f, $"{mesh.Name}: {outwards} of {all}");
        }
    }

    private static IEnumerable<Mesh> MeshesOf(Model model)
    {
        foreach (var mesh in model.Meshes) yield return mesh;
    }

    [Fact]
    public void A_clip_is_the_same_by_its_file_and_by_its_folder()
    {
        using var game = new TestGame(new() { Draws = false });
        Resources.ReadAhead("motion/father/moving");
        var walk = Resources.Load<MotionClip>("motion/father/moving/Walk");
        Assert.NotNull(walk);
        Assert.Same(walk, Resources.Load<MotionClip>("motion/father/Walk"));
    }

    [Fact]
    public void What_is_missing_is_named_and_a_model_gets_a_stand_in()
    {
        var told = new List<string>();
        Action<(LogLevel Level, string Text, Thing? About)> listen = line => { if (line.Level == LogLevel.Error) told.Add(line.Text); };
        Log.Written.Add(listen);
        try
        {
            Assert.Null(Resources.Load<SoundClip>("sounds/no such sound"));
            Assert.NotNull(Resources.Load<SceneObject>("models/no such model")!.Get<MeshVisual>());
        }
        finally { Log.Written.Remove(listen); }
        Assert.Contains(told, t => t.Contains("sounds/no such sound"));
        Assert.Contains(told, t => t.Contains("models/no such model"));
    }

    [Fact]
    public void Every_file_has_a_name_that_any_zip_keeps()
    {
        foreach (var file in Directory.EnumerateFiles(Resources.Folder, "*", SearchOption.AllDirectories))
            Assert.Matches("^[-A-Za-z0-9_ ./]+$", Path.GetRelativePath(Resources.Folder, file).Replace('\\', '/'));
    }
}
