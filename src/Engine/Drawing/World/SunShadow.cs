using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The sun's shadow maps around the camera: a wide one, and within it a finer one for whatever is right in front of the player. To save
/// time, the wide map doesn't redraw the shadows of static objects in every frame.
/// </summary>
public sealed class SunShadow
{
    /// <summary>Distance toward the sun, in meters, within which objects cast shadows into the maps.</summary>
    const float Depth = 150f;

    /// <summary>Distance from the camera to the middle of the finer map, in meters. This is where the player's car is.</summary>
    const float NearAhead = 6.5f;

    /// <summary>Multiplier for the finer map's reach indoors, where the player looks closely at a single car.</summary>
    const float ReachIndoors = 0.5f;

    /// <summary>Distance, in meters, that the wide map may be away from its ideal position before its static shadows are redrawn.</summary>
    const float Slack = 7f;

    /// <summary>Frames after which the static shadows are redrawn in any case, because a leaf texture may have loaded late.</summary>
    const int MaxStaticAge = 60;

    Vector3 middle;
    Matrix4x4 turn;
    (int Pieces, int Size, float Reach) made;
    int age;

    public bool IsOn { get; private set; }
    public bool HasNear { get; private set; }

    /// <summary>Pixels along a side.</summary>
    public int Size { get; private set; } = 1024;

    /// <summary>Movable casters on the wide map, except those entirely on the finer one.</summary>
    public View View { get; } = new();

    /// <summary>Static casters on the wide map.</summary>
    public View StaticView { get; } = new();

    /// <summary>Changes whenever <see cref="StaticView"/> has to be redrawn.</summary>
    public int StaticVersion { get; private set; }

    /// <summary>All casters on the finer map.</summary>
    public View NearView { get; } = new();

    internal void Prepare(WorldPieces pieces, Light? sun, Camera? camera, DrawingQuality quality, bool isIndoors)
    {
        IsOn = sun is { CastsShadow: true } && camera is not null;
        HasNear = IsOn && quality.NearShadowReach > 0f;
        if (!IsOn)
            return;
        Size = quality.ShadowSize;
        var ahead = camera!.Transform.Forward with { Y = 0f };
        if (ahead != Vector3.Zero)
            ahead = Vector3.Normalize(ahead);
        var eye = camera.Transform.Position;
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(sun!.Transform.Rotation));
        Matrix4x4? fine = null;
        if (HasNear)
        {
            var near = quality.NearShadowReach * (isIndoors ? ReachIndoors : 1f);
            var point = eye + ahead * NearAhead;
            fine = Projection(turn, MiddleOf(point, near), near);
            NearView.CollectCasters(pieces, Casters.All, fine.Value, point, eye, quality.Distance);
        }
        CollectWide(eye + ahead * (quality.ShadowReach * 0.75f));

        void CollectWide(Vector3 point)
        {
            var reach = quality.ShadowReach;
            var wanted = MiddleOf(point, reach);
            var isMade =
                turn == this.turn
                && made == (pieces.Version, Size, reach)
                && age++ < MaxStaticAge
                && Vector3.Distance(wanted, middle) < Slack;
            if (!isMade)
            {
                this.turn = turn;
                middle = wanted;
                made = (pieces.Version, Size, reach);
                age = 0;
                StaticView.CollectCasters(pieces, Casters.Static, Projection(turn, middle, reach), point, eye, quality.Distance);
                StaticVersion++;
            }
            View.CollectCasters(pieces, Casters.Movable, StaticView.ViewProjection, point, eye, quality.Distance, fine);
        }

        // Snap to whole texels; otherwise, shadow edges crawl while the camera moves.
        Vector3 MiddleOf(Vector3 point, float reach)
        {
            var texel = 2f * reach / Size;
            var local = Vector3.Transform(point, turn);
            return new(MathF.Round(local.X / texel) * texel, MathF.Round(local.Y / texel) * texel, MathF.Round(local.Z));
        }
    }

    static Matrix4x4 Projection(in Matrix4x4 turn, Vector3 middle, float reach) =>
        turn * Matrix4x4.CreateTranslation(-middle) * Projections.Orthographic(reach, reach, -Depth, Depth * 0.5f);
}
