using System.Numerics;

namespace ZarnEngine;

/// <summary>The part of the world around the camera in which the sun casts shadows.</summary>
public sealed class SunShadow
{
    /// <summary>How far towards the sun things still throw shadows into it, metres.</summary>
    const float Depth = 150f;

    public bool IsOn { get; private set; }
    /// <summary>Pixels along a side.</summary>
    public int Size { get; private set; } = 1024;
    public View View { get; } = new();

    internal void Prepare(WorldPieces pieces, Light? sun, Camera? camera, DrawingQuality quality)
    {
        IsOn = sun is { CastsShadow: true } && camera is not null;
        if (!IsOn) return;
        var reach = quality.ShadowReach;
        Size = quality.ShadowSize;
        var place = camera!.Transform;
        var ahead = place.Forward with { Y = 0f };
        var centre = place.Position + (ahead == Vector3.Zero ? ahead : Vector3.Normalize(ahead)) * (reach * 0.75f);
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(sun!.Transform.Rotation));
        // Whole texels only: otherwise the edges crawl while the camera moves.
        var texel = 2f * reach / Size;
        var local = Vector3.Transform(centre, turn);
        local = new(MathF.Round(local.X / texel) * texel, MathF.Round(local.Y / texel) * texel, MathF.Round(local.Z));
        var view = turn * Matrix4x4.CreateTranslation(-local);
        View.CollectCasters(pieces, view * Projections.Orthographic(reach, reach, -Depth, Depth * 0.5f), centre, place.Position,
            quality.Distance);
    }
}
