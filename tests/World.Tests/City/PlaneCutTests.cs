using System.Numerics;

namespace WorldTests;

public class PlaneCutTests
{
    static Mesh Box(params ReadOnlySpan<Vector3> centers)
    {
        var builder = new MeshBuilder();
        foreach (var center in centers)
            builder.Box(center, new(2f, 3f, 4f));
        return builder.Build("Box").Mesh;
    }

    /// <summary>
    /// Adds up the signed volumes between the triangles and the origin. The sum is right only if the mesh is closed and all triangles face
    /// outward.
    /// </summary>
    static float VolumeOf(Mesh mesh)
    {
        var sum = 0f;
        foreach (var submesh in mesh.Submeshes)
            for (var i = 0; i < submesh.Length; i += 3)
                sum +=
                    Vector3.Dot(mesh.Vertices[submesh[i]], Vector3.Cross(mesh.Vertices[submesh[i + 1]], mesh.Vertices[submesh[i + 2]]))
                    / 6f;
        return sum;
    }

    [Theory]
    [InlineData(0.5f, 1f, 0f, 0f, 6f)]
    [InlineData(0f, 0.3f, 1f, 0.5f, 12f)]
    public void Both_halves_are_closed_and_make_up_the_whole(float at, float x, float y, float z, float above)
    {
        var normal = new Vector3(x, y, z);
        var (upper, lower) = PlaneCut.Cut(Box(default(Vector3)), Vector3.Normalize(normal) * at, normal)!.Value;
        Assert.Equal(above, VolumeOf(upper), 0.01f);
        Assert.Equal(24f - above, VolumeOf(lower), 0.01f);
    }

    [Fact]
    public void A_plane_outside_the_mesh_cuts_nothing_and_separate_parts_are_split()
    {
        Assert.Null(PlaneCut.Cut(Box(default(Vector3)), new(1f, 0f, 0f), Vector3.UnitX));
        var parts = MeshParts.Split(Box(default, new(9f, 0f, 0f)));
        Assert.Equal([24f, 24f], parts.Select(part => MathF.Round(VolumeOf(part), 2)));
        Assert.Single(MeshParts.Split(Box(default(Vector3))));
    }
}
