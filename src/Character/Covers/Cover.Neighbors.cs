using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Adjacent covers. A character can move from one to the next without leaving cover.</remarks>
public sealed partial class Cover
{
    public Cover? LeftAdjacent => leftAdjacent is { IsActiveAndEnabled: true } ? leftAdjacent : null;
    public Cover? RightAdjacent => rightAdjacent is { IsActiveAndEnabled: true } ? rightAdjacent : null;

    public bool IsLeftAdjacent(Cover? cover) => cover && ReferenceEquals(cover, leftAdjacent);

    public bool IsRightAdjacent(Cover? cover) => cover && ReferenceEquals(cover, rightAdjacent);

    /// <summary>Maximum turn between adjacent covers at an outer corner, in degrees.</summary>
    const float MaxOuterCornerAngle = 60f;

    /// <summary>Maximum turn between adjacent covers at an inner corner, in degrees.</summary>
    const float MaxInnerCornerAngle = 120f;

    void FindNeighbors()
    {
        if (FindNeighbor(-1f) is { } left)
        {
            leftAdjacent = left;
            left.rightAdjacent = this;
        }
        if (FindNeighbor(1f) is { } right)
        {
            rightAdjacent = right;
            right.leftAdjacent = this;
        }
    }

    Cover? FindNeighbor(float side)
    {
        var corner = Corner(side, Bottom, 0f);
        var (closest, closestDistance) = (default(Cover), AdjacentDistance);
        foreach (var other in all)
        {
            if (ReferenceEquals(other, this))
                continue;
            var turn = Util.AngleBetween(Angle, other.Angle) * side;
            var distance = Vector3.Distance(other.Corner(-side, other.Bottom, 0f), corner);
            if (turn >= -MaxOuterCornerAngle && turn <= MaxInnerCornerAngle && distance <= closestDistance)
            {
                closest = other;
                closestDistance = distance;
            }
        }
        return closest;
    }
}
