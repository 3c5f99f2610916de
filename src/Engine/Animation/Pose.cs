using System.Numerics;

namespace ZarnEngine;

/// <summary>Pose of a body: the rotation of each bone relative to its parent, and the position of the first bone.</summary>
[Runtime]
public sealed class Pose(SkeletonShape shape)
{
    public SkeletonShape Shape { get; } = shape;
    public Quaternion[] Rotations { get; } = [.. Enumerable.Repeat(Quaternion.Identity, shape.Count)];

    /// <summary>Position of the first bone, relative to the body's origin.</summary>
    public Vector3 Place { get; set; } = shape.Places[0];

    /// <summary>Weights of the face's blend shapes, 0 to 1.</summary>
    public float[] Face { get; } = new float[BlendShape.FaceCount];

    public void Rest()
    {
        Array.Fill(Rotations, Quaternion.Identity);
        Array.Clear(Face);
        Place = Shape.Places[0];
    }

    /// <summary>Copies a pose of the same body.</summary>
    public void Copy(Pose other)
    {
        Array.Copy(other.Rotations, Rotations, Rotations.Length);
        Array.Copy(other.Face, Face, Face.Length);
        Place = other.Place;
    }

    /// <summary>Limits the rotation of each joint since an earlier pose.</summary>
    internal void LimitTurn(Quaternion[] before, float maxAngle)
    {
        if (maxAngle >= MathF.PI)
            return;
        var near = MathF.Cos(maxAngle / 2f);
        for (var i = 0; i < Rotations.Length; i++)
        {
            var now = before[i];
            var cosine = MathF.Abs(Quaternion.Dot(now, Rotations[i]));
            if (cosine < near)
                Rotations[i] = Quaternion.Slerp(now, Rotations[i], maxAngle / (2f * MathF.Acos(cosine)));
        }
    }

    public void Turn(int bone, Quaternion rotation)
    {
        if (bone >= 0)
            Rotations[bone] = rotation;
    }

    /// <summary>Returns a bone's rotation in the body's space. All of its ancestors must already have their rotations.</summary>
    public Quaternion RotationOf(int bone)
    {
        var rotation = Quaternion.Identity;
        for (; bone >= 0; bone = Shape.Parents[bone])
            rotation = Rotations[bone] * rotation;
        return rotation;
    }

    public Vector3 PositionOf(int bone)
    {
        var place = Vector3.Zero;
        for (; Shape.Parents[bone] >= 0; bone = Shape.Parents[bone])
            place = Shape.OffsetOf(bone) + Vector3.Transform(place, Rotations[bone]);
        return Place + Vector3.Transform(place, Rotations[bone]);
    }

    /// <summary>Blends toward another pose of the same body. A mask scales the share for each bone.</summary>
    public void Approach(Pose other, float share, float[]? mask = null)
    {
        if (share <= 0f)
            return;
        for (var i = 0; i < Rotations.Length; i++)
        {
            var weight = mask is null ? share : share * mask[i];
            if (weight > 0f)
                Rotations[i] = weight >= 1f ? other.Rotations[i] : Quaternion.Slerp(Rotations[i], other.Rotations[i], weight);
        }
        Place = Vector3.Lerp(Place, other.Place, mask is null ? share : share * mask[0]);
        for (var i = 0; i < Face.Length; i++)
            Face[i] += (other.Face[i] - Face[i]) * (mask is null ? share : 0f);
    }
}
