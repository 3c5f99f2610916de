using System.Numerics;

namespace ZarnEngine;

/// <summary>How the bones of one body stand: a rotation each under its parent, and the place of the first.</summary>
[Runtime]
public sealed class Pose(SkeletonShape shape)
{
    public SkeletonShape Shape { get; } = shape;
    public Quaternion[] Rotations { get; } = [.. Enumerable.Repeat(Quaternion.Identity, shape.Count)];

    /// <summary>Where the first bone is, from the body's origin.</summary>
    public Vector3 Place { get; set; } = shape.Places[0];

    /// <summary>0..1 each.</summary>
    public float[] Face { get; } = new float[BlendShape.MostOfFace];

    public void Rest()
    {
        Array.Fill(Rotations, Quaternion.Identity);
        Array.Clear(Face);
        Place = Shape.Places[0];
    }

    /// <summary>From a pose of the same body.</summary>
    public void Copy(Pose other)
    {
        Array.Copy(other.Rotations, Rotations, Rotations.Length);
        Array.Copy(other.Face, Face, Face.Length);
        Place = other.Place;
    }

    /// <summary>Goes no further from an earlier pose than joints can turn, radians.</summary>
    internal void KeepUpWith(Quaternion[] before, float most)
    {
        if (most >= MathF.PI)
            return;
        var near = MathF.Cos(most / 2f);
        for (var i = 0; i < Rotations.Length; i++)
        {
            var now = before[i];
            var cosine = MathF.Abs(Quaternion.Dot(now, Rotations[i]));
            if (cosine < near)
                Rotations[i] = Quaternion.Slerp(now, Rotations[i], most / (2f * MathF.Acos(cosine)));
        }
    }

    public void Turn(int bone, Quaternion rotation)
    {
        if (bone >= 0)
            Rotations[bone] = rotation;
    }

    /// <summary>From the body's own space, as far as the bones above are posed.</summary>
    public Quaternion RotationOf(int bone)
    {
        var rotation = Quaternion.Identity;
        for (; bone >= 0; bone = Shape.Parents[bone])
            rotation = Rotations[bone] * rotation;
        return rotation;
    }

    public Vector3 PlaceOf(int bone)
    {
        var place = Vector3.Zero;
        for (; Shape.Parents[bone] >= 0; bone = Shape.Parents[bone])
            place = Shape.OffsetOf(bone) + Vector3.Transform(place, Rotations[bone]);
        return Place + Vector3.Transform(place, Rotations[bone]);
    }

    /// <summary>Goes a share of the way to another pose of the same body; with a mask each bone has its own share.</summary>
    public void Approach(Pose other, float share, float[]? mask = null)
    {
        if (share <= 0f)
            return;
        for (var i = 0; i < Rotations.Length; i++)
        {
            var way = mask is null ? share : share * mask[i];
            if (way > 0f)
                Rotations[i] = way >= 1f ? other.Rotations[i] : Quaternion.Slerp(Rotations[i], other.Rotations[i], way);
        }
        Place = Vector3.Lerp(Place, other.Place, mask is null ? share : share * mask[0]);
        for (var i = 0; i < Face.Length; i++)
            Face[i] += (other.Face[i] - Face[i]) * (mask is null ? share : 0f);
    }
}
