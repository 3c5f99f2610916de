using System.Numerics;

namespace ZarnEngine;

/// <summary>Round glows around lamps, which always face the camera: all of them are one draw.</summary>
public sealed class GlowRenderer : Renderer
{
    Vector3[] lamps = [];
    Bounds bounds;

    /// <summary>In the world; they stay there.</summary>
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

    /// <summary>Metres.</summary>
    public float Radius { get; set; } = 1f;

    public override Bounds Bounds => bounds with { Size = bounds.Size + new Vector3(2f * Radius) };

    internal override void AddQuads(QuadStream quads)
    {
        // By day a lamp has none.
        if (SharedMaterial is not { Look.Color: { X: > 0f } or { Y: > 0f } or { Z: > 0f } })
            return;
        var (right, up) = (quads.Right * Radius, quads.Up * Radius);
        foreach (var lamp in lamps)
        {
            // Before the lamp itself, or that would cut it in two.
            var place = lamp + Vector3.Normalize(quads.Eye - lamp) * (Radius * 0.5f);
            quads.Add(place - right - up, place - right + up, place + right + up, place + right - up, Color.White, Color.White);
        }
    }
}
