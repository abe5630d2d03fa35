namespace Zumel.Tests.Interface;

/// <summary>A triangle of a costume that was modelled two metres aside and turned round, with its bones in another order.</summary>
public sealed class CostumeBindingTests : IDisposable
{
    private static readonly Matrix4x4 hips = Matrix4x4.CreateTranslation(0, -1, 0);
    private static readonly Matrix4x4 spine = Matrix4x4.CreateTranslation(0, -2, 0);
    private static readonly Matrix4x4 toBody = Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(2, 0, 0);

    private readonly TestGame game = new(new() { Draws = false });
    private readonly Mesh figure = new() { BindPoses = [hips, spine], Morphs = [("body.Smile", [], [])] };
    private readonly ZumelSkinDefinition costume = new() { id = ZumelSkin.Tsar, mesh = Triangle(), boneNames = ["other:Spine", "other:Hips"] };

    public void Dispose() => game.Dispose();

    private static Mesh Triangle() => new()
    {
        Points = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ],
        Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        Faces = [[0, 1, 2]],
        Skin = [.. Enumerable.Repeat((0, 1, 0, 0, Vector4.UnitX), 3)],
        BindPoses = [toBody * spine, toBody * hips],
        Morphs = [("Blink", [], []), ("dress.SMILE", [Vector3.UnitX, default, default], [])],
    };

    private Mesh Convert() => ZumelSkinSwitcher.ConvertMesh(costume, figure, [new("rig:Hips"), new("Spine")]);

    [Fact]
    public void Body_and_outfit_become_one_mesh_on_the_bones_of_the_figure()
    {
        costume.sharedBody = Triangle();
        var bound = Convert();
        Assert.Equal([0, 1, 2, 3, 4, 5], Assert.Single(bound.Faces));
        Assert.InRange(Vector3.Distance(new(2, 0, -1), bound.Points[5]), 0, 1e-5f);
        Assert.InRange(Vector3.Distance(-Vector3.UnitZ, bound.Normals[5]), 0, 1e-5f);
        Assert.Equal((1, 0), (bound.Skin[4].A, bound.Skin[4].B));
        var smile = Assert.Single(bound.Morphs);
        Assert.Equal(("body.Smile", Vector3.Zero), (smile.Name, smile.Points[3]));
        Assert.InRange(Vector3.Distance(-Vector3.UnitX, smile.Points[0]), 0, 1e-5f);
        Assert.Equal(Triangle().Points, costume.sharedBody.Points);
    }

    [Theory]
    [InlineData("Invalid costume bind poses: Tsar"), InlineData("Missing bone: hips"), InlineData("Costume has no Hips bone")]
    [InlineData("Skeleton bind mismatch: Tsar/other:Spine"), InlineData("Missing face morph: body.Smile")]
    public void What_does_not_fit_says_why(string fault)
    {
        if (fault.StartsWith("Invalid")) costume.boneNames = ["Hips"];
        else if (fault.StartsWith("Missing bone")) costume.boneNames = ["Spine", "hips"];
        else if (fault.StartsWith("Costume")) costume.boneNames = ["Spine", "Spine"];
        else if (fault.StartsWith("Skeleton")) costume.mesh!.BindPoses[0] *= Matrix4x4.CreateRotationX(2 * MathF.PI / 180);
        else costume.mesh!.Morphs = [];
        Assert.Equal(fault, Assert.Throws<InvalidDataException>(Convert).Message);
    }
}
