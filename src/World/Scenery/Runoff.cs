using System.Numerics;

namespace ZarnWorld;

/// <summary>Bands of color on the paved runoff area behind a curb, as on modern circuits.</summary>
public static class Runoff
{
    const float AboveGround = 0.03f;

    /// <param name="side">−1 for the left side of the road, 1 for the right.</param>
    public static void Paint(RoadLine line, Terrain terrain, Transform parent, float from, float to, float side, Color inner, Color outer)
    {
        var builder = new MeshBuilder("Road");
        // Use the strips of the verge itself, so that the paint bends where the paving does.
        var strips = Terrain.VergeStrips;
        foreach (var (strip, color) in ((int, Color)[])[(1, inner), (2, outer)])
        {
            builder.Color = color;
            var last = (-1, -1);
            foreach (var sample in line.Samples)
            {
                if (sample.Distance < from || sample.Distance > to)
                    continue;
                var next = (Corner(sample, strips[strip]), Corner(sample, strips[strip + 1]));
                if (last.Item1 >= 0 && side > 0f)
                    builder.Quad(last.Item1, next.Item1, next.Item2, last.Item2);
                else if (last.Item1 >= 0)
                    builder.Quad(last.Item2, next.Item2, next.Item1, last.Item1);
                last = next;
            }
        }
        var (mesh, slots) = builder.Build("Runoff");
        new SceneObject("Runoff", parent).AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(GroundMaterials.For)];
            r.IsStatic = true;
            r.CastsShadow = false;
        });

        int Corner(in RoadSample sample, float beyond)
        {
            var at = terrain.VergeCorner(sample, side, beyond) + AboveGround * Vector3.UnitY;
            return builder.Vertex(at, Vector3.UnitY, new(at.X / 3.5f, at.Z / 3.5f));
        }
    }
}
