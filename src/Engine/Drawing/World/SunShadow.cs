using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The part of the world around the camera in which the sun casts shadows: a wide map, and within it a finer one for what
/// stands right before the player. What never moves is half of all that is drawn for them: the wide map keeps it until the
/// camera has gone some way.
/// </summary>
public sealed class SunShadow
{
    /// <summary>How far towards the sun things still throw shadows into it, metres.</summary>
    const float Depth = 150f;

    /// <summary>From the camera to the middle of the finer map, metres: the driven car stands there.</summary>
    const float NearAhead = 6.5f;

    /// <summary>The share of the finer map's reach that counts in a hall: there one looks at a single car, and closely.</summary>
    const float ReachIndoors = 0.5f;

    /// <summary>Metres that the wide map may lie beside where it should.</summary>
    const float Slack = 7f;

    /// <summary>Pictures until it is drawn anew in any case: a picture of leaves may have come late.</summary>
    const int OldestStill = 60;

    Vector3 middle;
    Matrix4x4 turn;
    (int Pieces, int Size, float Reach) made;
    int age;

    public bool IsOn { get; private set; }
    public bool HasNear { get; private set; }

    /// <summary>Pixels along a side.</summary>
    public int Size { get; private set; } = 1024;

    /// <summary>What moves, on the wide map: without what lies on the finer one as a whole, where nobody looks into the wide one.</summary>
    public View View { get; } = new();

    /// <summary>What never moves, on the same map.</summary>
    public View StillView { get; } = new();

    /// <summary>Another one when <see cref="StillView"/> is to be drawn anew.</summary>
    public int StillVersion { get; private set; }

    /// <summary>Both, on the finer map.</summary>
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
            var place = eye + ahead * NearAhead;
            fine = Projection(turn, MiddleOf(place, near), near);
            NearView.CollectCasters(pieces, Casters.All, fine.Value, place, eye, quality.Distance);
        }
        CollectWide(eye + ahead * (quality.ShadowReach * 0.75f));

        void CollectWide(Vector3 place)
        {
            var reach = quality.ShadowReach;
            var wanted = MiddleOf(place, reach);
            var isMade =
                turn == this.turn
                && made == (pieces.Version, Size, reach)
                && age++ < OldestStill
                && Vector3.Distance(wanted, middle) < Slack;
            if (!isMade)
            {
                (this.turn, middle, made, age) = (turn, wanted, (pieces.Version, Size, reach), 0);
                StillView.CollectCasters(pieces, Casters.Still, Projection(turn, middle, reach), place, eye, quality.Distance);
                StillVersion++;
            }
            View.CollectCasters(pieces, Casters.Movable, StillView.ViewProjection, place, eye, quality.Distance, fine);
        }

        // Whole texels only: otherwise the edges crawl while the camera moves.
        Vector3 MiddleOf(Vector3 place, float reach)
        {
            var texel = 2f * reach / Size;
            var local = Vector3.Transform(place, turn);
            return new(MathF.Round(local.X / texel) * texel, MathF.Round(local.Y / texel) * texel, MathF.Round(local.Z));
        }
    }

    static Matrix4x4 Projection(in Matrix4x4 turn, Vector3 middle, float reach) =>
        turn * Matrix4x4.CreateTranslation(-middle) * Projections.Orthographic(reach, reach, -Depth, Depth * 0.5f);
}
