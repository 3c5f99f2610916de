/*
 * Builds a square grid mesh centred on the origin in x and z, whose heights are a sine along x
 * times a cosine along z and so stay between -height and height.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>A mesh of gentle hills.</summary>
static class HillyGround
{
    public static Mesh Build(int cellsPerSide, float cell, float height)
    {
        var side = cellsPerSide + 1;
        var vertices = new Vector3[side * side];
        for (var i = 0; i < vertices.Length; i++)
        {
            var (x, z) = (i % side, i / side);
            // The waves run on grid indices, not metres, so a larger cell stretches the hills as
            // well.
            vertices[i] = new(
                (x - cellsPerSide / 2f) * cell,
                height * MathF.Sin(x * 0.5f) * MathF.Cos(z * 0.4f),
                (z - cellsPerSide / 2f) * cell
            );
        }
        var indices = new List<int>(cellsPerSide * cellsPerSide * 6);
        for (var z = 0; z < cellsPerSide; z++)
        for (var x = 0; x < cellsPerSide; x++)
        {
            // With 2 cells a side, the cell at x = 1, z = 0 has a = 1 and c = 4, which gives the
            // triangles 1, 4, 2 and 2, 4, 5.
            var (a, c) = (z * side + x, (z + 1) * side + x);
            indices.AddRange([a, c, a + 1, a + 1, c, c + 1]);
        }
        var mesh = new Mesh
        {
            Name = "Hilly ground",
            Vertices = vertices,
            Submeshes =
            [
                [.. indices],
            ],
        };
        mesh.RecalculateNormals();
        mesh.Changed();
        return mesh;
    }
}
