using System.Numerics;

namespace ZarnEngine;

/// <summary>Projections from camera space (z forward) to clip space with a depth from -w to w, for row vectors.</summary>
public static class Projections
{
    /// <param name="fieldOfView">Vertical, in degrees.</param>
    /// <param name="centerShift">
    /// Horizontal position of the forward axis in the picture, from 0 for the center to 1 for the right edge.
    /// </param>
    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far, float centerShift = 0f)
    {
        var scale = 1f / MathF.Tan(fieldOfView * MathF.PI / 360f);
        return new(
            scale / aspect,
            0f,
            0f,
            0f,
            0f,
            scale,
            0f,
            0f,
            centerShift,
            0f,
            (far + near) / (far - near),
            1f,
            0f,
            0f,
            -2f * far * near / (far - near),
            0f
        );
    }

    public static Matrix4x4 Orthographic(float halfWidth, float halfHeight, float near, float far) =>
        new(
            1f / halfWidth,
            0f,
            0f,
            0f,
            0f,
            1f / halfHeight,
            0f,
            0f,
            0f,
            0f,
            2f / (far - near),
            0f,
            0f,
            0f,
            -(far + near) / (far - near),
            1f
        );
}
