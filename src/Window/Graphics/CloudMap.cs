using System.Numerics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Map of a cloud layer seen from below, for the sky and its reflections. The zenith is in the middle, and the horizon is a circle that
/// touches the map's sides.
/// </summary>
static class CloudMap
{
    public const int Size = 512;
    const int Octaves = 5;

    /// <summary>Red is the cloud's density, green its brightness.</summary>
    public static PictureTexture Make()
    {
        var densities = new float[Size * Size];
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
                densities[y * Size + x] = DensityAt(new Vector2(x + 0.5f, y + 0.5f) / (Size / 2f) - Vector2.One);
        });
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < densities.Length; i++)
        {
            // A cloud is brighter where it gets thinner toward the light.
            var beside = densities[Math.Min(i + 5 * Size + 6, densities.Length - 1)];
            var light = 0.75f + (densities[i] - beside) * 3f;
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 3]) = (Color.Byte(densities[i]), Color.Byte(light), 255);
        }
        return new(Size, Size, pixels) { Repeats = false };
    }

    static float DensityAt(Vector2 onMap)
    {
        // Convert the point on the map to a direction, and the direction to a point on a flat layer overhead.
        var squared = MathF.Min(onMap.LengthSquared(), 0.985f);
        var height = (1f - squared) / (1f + squared);
        var across = onMap * (1f + height);
        return Layered(across / (height + 0.12f) * 1.7f + new Vector2(37f, 11f));
    }

    static float Layered(Vector2 position)
    {
        var (sum, strength) = (0f, 0.5f);
        for (var octave = 0; octave < Octaves; octave++)
        {
            sum += Noise(position) * strength;
            position = new Vector2(position.X * 1.6f - position.Y * 1.2f, position.X * 1.2f + position.Y * 1.6f) + new Vector2(5.2f, 1.3f);
            strength *= 0.5f;
        }
        return sum;
    }

    /// <summary>Value noise, from 0 to 1.</summary>
    static float Noise(Vector2 position)
    {
        var (x, y) = ((int)MathF.Floor(position.X), (int)MathF.Floor(position.Y));
        var (u, v) = (position.X - x, position.Y - y);
        u = u * u * (3f - 2f * u);
        v = v * v * (3f - 2f * v);
        var (bottom, top) = (float.Lerp(Random(x, y), Random(x + 1, y), u), float.Lerp(Random(x, y + 1), Random(x + 1, y + 1), u));
        return float.Lerp(bottom, top, v);
    }

    static float Random(int x, int y)
    {
        var mixed = unchecked((uint)(x * 374761393 + y * 668265263));
        mixed = (mixed ^ mixed >> 13) * 1274126177u;
        return ((mixed ^ mixed >> 16) & 0xFFFF) / 65535f;
    }
}
