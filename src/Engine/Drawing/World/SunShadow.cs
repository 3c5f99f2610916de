using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The part of the world around the camera in which the sun casts shadows: a wide map, and within it a finer one for what
/// stands right before the player.
/// </summary>
public sealed class SunShadow
{
    /// <summary>How far towards the sun things still throw shadows into it, metres.</summary>
    const float Depth = 150f;
    /// <summary>From the camera to the middle of the finer map, metres: the driven car stands there.</summary>
    const float NearAhead = 6.5f;
    /// <summary>Of the finer map's reach: in a hall one looks at a single car, and closely.</summary>
    const float ReachIndoors = 0.5f;

    public bool IsOn { get; private set; }
    public bool HasNear { get; private set; }
    /// <summary>Pixels along a side.</summary>
    public int Size { get; private set; } = 1024;
    public View View { get; } = new();
    public View NearView { get; } = new();

    internal void Prepare(WorldPieces pieces, Light? sun, Camera? camera, DrawingQuality quality, bool isIndoors)
    {
        IsOn = sun is { CastsShadow: true } && camera is not null;
        HasNear = IsOn && quality.NearShadowReach > 0f;
        if (!IsOn) return;
        Size = quality.ShadowSize;
        var ahead = camera!.Transform.Forward with { Y = 0f };
        if (ahead != Vector3.Zero) ahead = Vector3.Normalize(ahead);
        Collect(View, quality.ShadowReach, ahead * (quality.ShadowReach * 0.75f));
        if (HasNear) Collect(NearView, quality.NearShadowReach * (isIndoors ? ReachIndoors : 1f), ahead * NearAhead);

        void Collect(View view, float reach, Vector3 away)
        {
            var eye = camera.Transform.Position;
            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(sun!.Transform.Rotation));
            // Whole texels only: otherwise the edges crawl while the camera moves.
            var texel = 2f * reach / Size;
            var local = Vector3.Transform(eye + away, turn);
            local = new(MathF.Round(local.X / texel) * texel, MathF.Round(local.Y / texel) * texel, MathF.Round(local.Z));
            var projection = Projections.Orthographic(reach, reach, -Depth, Depth * 0.5f);
            view.CollectCasters(pieces, turn * Matrix4x4.CreateTranslation(-local) * projection, eye + away, eye, quality.Distance);
        }
    }
}
