using System.Numerics;

namespace ZarnEngine;

/// <summary>Round glows around lamps. The glows always face the camera, and all of them share one draw call.</summary>
public sealed class GlowRenderer : Renderer
{
    Vector3[] lamps = [];
    Bounds bounds;

    /// <summary>Positions in world space. They don't move with the object.</summary>
    public Vector3[] Lamps
    {
        get => lamps;
        set
        {
            lamps = value;
            bounds = value.Length > 0 ? new(value[0], default) : default;
            foreach (var lamp in value)
                bounds.Encapsulate(lamp);
        }
    }

    /// <summary>In meters.</summary>
    public float Radius { get; set; } = 1f;

    public override Bounds Bounds => bounds with { Size = bounds.Size + new Vector3(2f * Radius) };

    internal override void AddQuads(QuadStream quads)
    {
        // By day, the color is black, because lamps don't glow.
        if (SharedMaterial is not { Look.Color: { X: > 0f } or { Y: > 0f } or { Z: > 0f } })
            return;
        var (right, up) = (quads.Right * Radius, quads.Up * Radius);
        foreach (var lamp in lamps)
        {
            // Draw the glow in front of the lamp, which would otherwise cut it in two.
            var position = lamp + Vector3.Normalize(quads.Eye - lamp) * (Radius * 0.5f);
            quads.Add(position - right - up, position - right + up, position + right + up, position + right - up, Color.White, Color.White);
        }
    }
}
