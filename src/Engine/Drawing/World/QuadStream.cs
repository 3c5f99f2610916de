using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>Corners of quads made anew for each view: particles, lines and trails, which turn towards the camera.</summary>
public sealed class QuadStream
{
    QuadCorner[] corners = new QuadCorner[1024];

    public int Count { get; private set; }
    public ReadOnlySpan<QuadCorner> Corners => corners.AsSpan(0, Count);
    /// <summary>Whom the quads shall face.</summary>
    public Vector3 Eye { get; private set; }
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }

    internal void Begin(Vector3 eye, Vector3 right, Vector3 up)
    {
        Count = 0;
        (Eye, Right, Up) = (eye, right, up);
    }

    /// <summary>Corners in a row around it; the first is the picture's lower left, the second its upper left.</summary>
    internal void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color start, Color end)
    {
        if (Count + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        var (first, last) = (start.ToBytes(), end.ToBytes());
        corners[Count++] = new(a, 0f, 1f, first);
        corners[Count++] = new(b, 0f, 0f, first);
        corners[Count++] = new(c, 1f, 0f, last);
        corners[Count++] = new(d, 1f, 1f, last);
    }
}

/// <summary>Twenty-four bytes, ready for a vertex buffer. The colour is red first, in screen values.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct QuadCorner(Vector3 Position, float U, float V, uint Color);

/// <summary>
/// Neighbouring quads of one renderer, in the light of lamps nearby. Dots are round where
/// the material has no picture, bands are plain.
/// </summary>
public readonly record struct QuadDraw(Material? Material, int FirstCorner, int CornerCount, bool IsDots, Vector3 LampLight);
