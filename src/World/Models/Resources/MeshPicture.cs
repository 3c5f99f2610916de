/*
 * Rasterizes a mesh on the CPU into a small RGBA picture. Draw turns the vertices, fits them into
 * a square three times finer than the result, and lets Fill write each triangle into a shared
 * depth buffer and color buffer. Fill asks Shade for the color of each sample that is nearer than
 * the one before it. Shrink then averages blocks of samples, which smooths the outline and gives
 * the alpha.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Renders a picture of a small object in software, on a transparent background.</summary>
static class MeshPicture
{
    const int Size = 128;
    const int Supersampling = 3;
    const int RenderSize = Size * Supersampling;

    static readonly Vector3 Key = Vector3.Normalize(new(-0.55f, 0.75f, 0.6f));
    static readonly Vector3 Rim = Vector3.Normalize(new(0.8f, 0.35f, -0.2f));

    /// <summary>Renders a rotated mesh. The camera looks along −z, and the object fills the picture.</summary>
    public static PictureTexture Draw(Mesh mesh, Quaternion turn, string name)
    {
        Vector3[] corners = [.. mesh.Vertices.Select(one => Vector3.Transform(one, turn))];
        Vector3[] normals = [.. mesh.Normals.Select(one => Vector3.Transform(one, turn))];
        // Aggregate has no start value here, so a mesh without vertices throws.
        var (low, high) = (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
        var scale = RenderSize * 0.94f / MathF.Max(high.X - low.X, high.Y - low.Y);
        var middle = (low + high) / 2f;
        // Maps to pixels with y pointing down. The longer side takes 94% of the picture, which
        // leaves a 3% margin at both ends. Z keeps its mesh units because it is only compared.
        for (var i = 0; i < corners.Length; i++)
            corners[i] = new(
                RenderSize / 2f + (corners[i].X - middle.X) * scale,
                RenderSize / 2f - (corners[i].Y - middle.Y) * scale,
                corners[i].Z
            );

        var (depths, shades) = (new float[RenderSize * RenderSize], new Vector4[RenderSize * RenderSize]);
        // The camera looks along −z, so a larger z is nearer and empty samples start at negative
        // infinity.
        Array.Fill(depths, float.NegativeInfinity);
        foreach (var submesh in mesh.Submeshes)
            for (var i = 0; i < submesh.Length; i += 3)
                Fill(submesh[i], submesh[i + 1], submesh[i + 2]);
        return new(Size, Size, Shrink(shades)) { Name = name, Repeats = false };

        void Fill(int a, int b, int c)
        {
            var (p, q, r) = (corners[a], corners[b], corners[c]);
            // Twice the signed area in pixels. Its sign depends on the winding, and dividing by it
            // below cancels that, so triangles are drawn from both sides.
            var area = Cross(p, q, r.X, r.Y);
            if (MathF.Abs(area) < 1e-4f)
                return;
            var (left, right) = (
                (int)MathF.Max(MathF.Min(p.X, MathF.Min(q.X, r.X)), 0f),
                (int)MathF.Min(MathF.Max(p.X, MathF.Max(q.X, r.X)), RenderSize - 1f)
            );
            var (top, bottom) = (
                (int)MathF.Max(MathF.Min(p.Y, MathF.Min(q.Y, r.Y)), 0f),
                (int)MathF.Min(MathF.Max(p.Y, MathF.Max(q.Y, r.Y)), RenderSize - 1f)
            );
            for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
            {
                // Weights of p and q at the center of the sample. A negative weight means that the
                // center lies outside the triangle.
                var (u, v) = (Cross(q, r, x + 0.5f, y + 0.5f) / area, Cross(r, p, x + 0.5f, y + 0.5f) / area);
                var w = 1f - u - v;
                if (u < 0f || v < 0f || w < 0f)
                    continue;
                var depth = p.Z * u + q.Z * v + r.Z * w;
                var at = y * RenderSize + x;
                if (depth <= depths[at])
                    continue;
                depths[at] = depth;
                // The normal is blended, but the color comes from the first corner alone. The mesh
                // needs a color for each vertex, and MeshBuilder.Build supplies them only if a
                // color other than white was set.
                shades[at] = Shade(Vector3.Normalize(normals[a] * u + normals[b] * v + normals[c] * w), mesh.Colors[a]);
            }
        }
    }

    static float Cross(Vector3 a, Vector3 b, float x, float y) => (b.X - a.X) * (y - a.Y) - (b.Y - a.Y) * (x - a.X);

    /// <summary>Shades polished metal with a key light and a rim light.</summary>
    static Vector4 Shade(Vector3 normal, Color color)
    {
        if (normal.Z < 0f)
            normal = -normal; // The inside of an open shape.
        var half = Vector3.Normalize(Key + Vector3.UnitZ);
        var diffuse = 0.34f + 0.72f * MathF.Max(Vector3.Dot(normal, Key), 0f) + 0.12f * normal.Y;
        var shine = 0.75f * MathF.Pow(MathF.Max(Vector3.Dot(normal, half), 0f), 28f);
        // Grows from 0 where the surface faces the camera to its full strength at the silhouette.
        var edge = 0.4f * MathF.Pow(1f - normal.Z, 3f) * MathF.Max(Vector3.Dot(normal, Rim), 0f);
        // Alpha of the color sets the strength of the highlight, from 0.35 to 1. W = 1 marks the
        // sample as covered for Shrink.
        return new(new Vector3(color.R, color.G, color.B) * diffuse + new Vector3(shine * (0.35f + color.A * 0.65f) + edge), 1f);
    }

    static byte[] Shrink(Vector4[] fine)
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var sum = Vector4.Zero;
            // Pixel 130 is row 1, column 2, so it reads rows 3–5 and columns 6–8 of the fine
            // picture.
            for (var y = 0; y < Supersampling; y++)
            for (var x = 0; x < Supersampling; x++)
                sum += fine[(i / Size * Supersampling + y) * RenderSize + i % Size * Supersampling + x];
            if (sum.W <= 0f)
                continue;
            // Dividing by the covered count keeps the empty background from darkening the edges.
            // Highlights can exceed 1, so the clamp has to come before the byte casts.
            var color = Vector4.Clamp(sum / sum.W, Vector4.Zero, Vector4.One);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]) = (
                (byte)(color.X * 255f),
                (byte)(color.Y * 255f),
                (byte)(color.Z * 255f)
            );
            // With 3 of 9 samples covered, alpha is 3 / 9 × 255 = 85.
            pixels[i * 4 + 3] = (byte)(sum.W / (Supersampling * Supersampling) * 255f);
        }
        return pixels;
    }
}
