using System.Numerics;
using ZarnWorld;

namespace WorldTests;

public class BendSignTests
{
    [Fact]
    public void Drivers_see_the_arrows_in_left_and_right_bends()
    {
        using var game = new TestGame();
        RoadPoint[] round = [new(0f, 0f), new(0f, 200f), new(60f, 200f), new(60f, 100f), new(120f, 100f), new(120f, 0f)];
        var line = new RoadLine(round, isClosed: true);
        var road = new SceneObject("Road").Transform;
        RoadFurniture.AnnounceBends(line, new Terrain(new(new(60f, 0f, 100f), new(600f, 0f, 600f)), 22f, [], line), road);

        var sides = new HashSet<bool>();
        foreach (var sign in road.GetComponentsInChildren<MeshRenderer>().Where(static r => r.Mesh!.Name == "Bend sign"))
        {
            var at = line.Samples.MinBy(sample => Vector3.DistanceSquared(sample.Position, sign.Transform.Position));
            var isLeftBend = Vector3.Dot(sign.Transform.Position - at.Position, at.Right) > 0f;
            sides.Add(isLeftBend);
            var print = sign.Mesh!.Submeshes[Array.FindIndex(sign.SharedMaterials, static m => m!.Name == "Print")];
            Assert.True(Vector3.Dot(sign.Transform.TransformDirection(sign.Mesh.Normals[print[0]]), at.Forward) < 0f, "shows its back");

            // The arrows are painted to point right, so the picture is mirrored for a left-hand bend.
            var (left, right) = (
                print.MinBy(corner => Vector3.Dot(sign.Transform.TransformPoint(sign.Mesh.Vertices[corner]), at.Right)),
                print.MaxBy(corner => Vector3.Dot(sign.Transform.TransformPoint(sign.Mesh.Vertices[corner]), at.Right))
            );
            Assert.Equal(isLeftBend, sign.Mesh.TextureCoordinates[left].X > sign.Mesh.TextureCoordinates[right].X);
        }
        Assert.Equal(2, sides.Count);
    }
}
