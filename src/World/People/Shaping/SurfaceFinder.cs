using System.Numerics;

namespace ZarnWorld;

/// <summary>Builds a fine mesh over the surface of a solid that is given by a signed distance function.</summary>
static class SurfaceFinder
{
    /// <summary>Cells along the edge of a block. Far from the surface, one sample is enough for a whole block.</summary>
    const int Block = 4;

    /// <param name="cell">Distance between the mesh's vertices, in meters.</param>
    public static Skin Find(Func<Vector3, float> solid, Bounds within, float cell)
    {
        var min = within.Min;
        var (nx, ny, nz) = ((int)(within.Size.X / cell) + 2, (int)(within.Size.Y / cell) + 2, (int)(within.Size.Z / cell) + 2);
        var depths = Sample(solid, min, cell, nx, ny, nz);
        var skin = new Skin();
        var vertices = new int[depths.Length];
        Array.Fill(vertices, -1);
        var (stepY, stepZ) = (nx, nx * ny);
        ReadOnlySpan<int> offsets = [0, 1, stepY, stepY + 1, stepZ, stepZ + 1, stepZ + stepY, stepZ + stepY + 1];
        for (var z = 0; z < nz - 1; z++)
        for (var y = 0; y < ny - 1; y++)
        for (var x = 0; x < nx - 1; x++)
        {
            var at = z * stepZ + y * stepY + x;
            if (PointIn(depths, at, offsets) is { } point)
                vertices[at] = skin.Add(min + (new Vector3(x, y, z) + point) * cell);
        }
        for (var z = 1; z < nz - 1; z++)
        for (var y = 1; y < ny - 1; y++)
        for (var x = 1; x < nx - 1; x++)
        {
            var at = z * stepZ + y * stepY + x;
            var isInside = depths[at] < 0f;
            if (isInside != depths[at + 1] < 0f)
                Quad(at, stepY, stepZ, isInside);
            if (isInside != depths[at + stepY] < 0f)
                Quad(at, stepZ, 1, isInside);
            if (isInside != depths[at + stepZ] < 0f)
                Quad(at, 1, stepY, isInside);
        }
        MoveToSurface(skin, solid, cell);
        return skin;

        void Quad(int at, int one, int other, bool isInside)
        {
            var (a, b, c, d) = (vertices[at], vertices[at - one], vertices[at - one - other], vertices[at - other]);
            if (isInside)
                (b, d) = (d, b);
            // Keep even the smallest triangle. Without it, there would be a hole.
            skin.Triangles.Add(new(a, d, c, 0, 0, 0));
            skin.Triangles.Add(new(a, c, b, 0, 0, 0));
        }
    }

    static float[] Sample(Func<Vector3, float> solid, Vector3 min, float cell, int nx, int ny, int nz)
    {
        var depths = new float[nx * ny * nz];
        var reach = Block * cell * 1.3f + 0.012f;
        Parallel.For(0, (nz + Block - 1) / Block, blockZ =>
        {
            for (var y0 = 0; y0 < ny; y0 += Block)
            for (var x0 = 0; x0 < nx; x0 += Block)
            {
                var middle = solid(min + new Vector3(x0 + Block / 2f, y0 + Block / 2f, blockZ * Block + Block / 2f) * cell);
                var isFar = MathF.Abs(middle) > reach;
                for (var z = blockZ * Block; z < Math.Min(nz, blockZ * Block + Block); z++)
                for (var y = y0; y < Math.Min(ny, y0 + Block); y++)
                for (var x = x0; x < Math.Min(nx, x0 + Block); x++)
                    depths[(z * ny + y) * nx + x] = isFar ? middle : solid(min + new Vector3(x, y, z) * cell);
            }
        });
        return depths;
    }

    /// <summary>Returns the average of the points where the surface crosses the cell's edges, or null if there are none.</summary>
    static Vector3? PointIn(float[] depths, int at, ReadOnlySpan<int> offsets)
    {
        var inside = 0;
        for (var c = 0; c < 8; c++)
            if (depths[at + offsets[c]] < 0f)
                inside |= 1 << c;
        if (inside is 0 or 255)
            return null;
        var (sum, count) = (Vector3.Zero, 0);
        for (var a = 0; a < 8; a++)
        for (var axis = 1; axis < 8; axis <<= 1)
        {
            if ((a & axis) != 0)
                continue;
            var b = a | axis;
            if ((inside >> a & 1) == (inside >> b & 1))
                continue;
            var (da, db) = (depths[at + offsets[a]], depths[at + offsets[b]]);
            sum += Vector3.Lerp(Corner(a), Corner(b), da / (da - db));
            count++;
        }
        return sum / count;

        static Vector3 Corner(int c) => new(c & 1, c >> 1 & 1, c >> 2);
    }

    /// <summary>Moves the vertices onto the exact surface and sets their normals.</summary>
    static void MoveToSurface(Skin skin, Func<Vector3, float> solid, float cell)
    {
        Parallel.For(0, skin.Vertices.Count, i =>
        {
            var at = skin.Vertices[i].Position;
            for (var round = 0; round < 2; round++)
                at -= Outward(solid, at, cell * 0.25f) * Math.Clamp(solid(at), -cell * 0.5f, cell * 0.5f) * 0.9f;
            skin.Vertices[i] = new(at, Outward(solid, at, cell * 0.3f), default);
        });
    }

    /// <summary>Returns the normal of the surface near a point.</summary>
    /// <param name="reach">Size, in meters, below which details don't count.</param>
    public static Vector3 Outward(Func<Vector3, float> solid, Vector3 at, float reach)
    {
        Vector3 a = new(1f, -1f, -1f);
        Vector3 b = new(-1f, -1f, 1f);
        Vector3 c = new(-1f, 1f, -1f);
        Vector3 d = new(1f, 1f, 1f);
        var gradient = a * solid(at + a * reach) + b * solid(at + b * reach) + c * solid(at + c * reach) + d * solid(at + d * reach);
        return gradient.LengthSquared() < 1e-20f ? Vector3.UnitY : Vector3.Normalize(gradient);
    }
}
