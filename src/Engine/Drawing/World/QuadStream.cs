using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>Vertices of particles, lines and trails. They are rebuilt for each view, because most of the quads face the camera.</summary>
public sealed class QuadStream
{
    QuadCorner[] corners = new QuadCorner[1024];

    public int Count { get; private set; }
    public ReadOnlySpan<QuadCorner> Corners => corners.AsSpan(0, Count);

    /// <summary>Position that the quads face.</summary>
    public Vector3 Eye { get; private set; }

    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }

    /// <summary>Direction to the sun.</summary>
    Vector3 sun;

    internal void Begin(Vector3 eye, Vector3 right, Vector3 up, Vector3 sun)
    {
        Count = 0;
        Eye = eye;
        Right = right;
        Up = up;
        this.sun = sun;
    }

    /// <summary>Adds a puff of smoke, bright toward the sun and darker on the other side.</summary>
    /// <param name="right">Vector from the center of the puff to its right edge. <paramref name="up"/> leads to its upper edge.</param>
    internal void AddPuff(Vector3 position, Vector3 right, Vector3 up, Color color)
    {
        const float middle = 0.92f;
        const float sideways = 0.24f;
        const float towardEye = 0.1f;
        var perMeter = 1f / MathF.Max(right.Length(), 1e-4f);
        var (across, upwards) = (sideways * perMeter * Vector3.Dot(right, sun), sideways * perMeter * Vector3.Dot(up, sun));
        var light = middle + towardEye * Vector3.Dot(Vector3.Normalize(Eye - position), sun);
        Add(
            position - right - up,
            position - right + up,
            position + right + up,
            position + right - up,
            (
                (color * (light - across - upwards)).ToBytes(),
                (color * (light - across + upwards)).ToBytes(),
                (color * (light + across + upwards)).ToBytes(),
                (color * (light + across - upwards)).ToBytes()
            )
        );
    }

    /// <summary>Adds a quad. Its corners run clockwise around the texture, starting at the lower left.</summary>
    internal void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color start, Color end)
    {
        var (first, last) = (start.ToBytes(), end.ToBytes());
        Add(a, b, c, d, (first, first, last, last));
    }

    void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, (uint A, uint B, uint C, uint D) colors)
    {
        if (Count + 4 > corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        corners[Count++] = new(a, 0f, 1f, colors.A);
        corners[Count++] = new(b, 0f, 0f, colors.B);
        corners[Count++] = new(c, 1f, 0f, colors.C);
        corners[Count++] = new(d, 1f, 1f, colors.D);
    }
}

/// <summary>A vertex of 24 bytes, ready for a vertex buffer. The color has red first and isn't linear.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct QuadCorner(Vector3 Position, float U, float V, uint Color);

/// <summary>
/// Adjacent quads of one renderer, with the light of nearby lamps. Without a texture, particles are round dots, and ribbons have a plain
/// color.
/// </summary>
public readonly record struct QuadDraw(Material? Material, int FirstCorner, int CornerCount, bool IsDots, Vector3 LampLight);
