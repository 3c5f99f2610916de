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
    const float MostInward = 60f;

    /// <summary>Maximum turn between adjacent covers at an inner corner, in degrees.</summary>
    const float MostOutward = 120f;

    void FindNeighbours()
    {
        if (FindNeighbour(-1f) is { } left)
        {
            leftAdjacent = left;
            left.rightAdjacent = this;
        }
        if (FindNeighbour(1f) is { } right)
        {
            rightAdjacent = right;
            right.leftAdjacent = this;
        }
    }

    Cover? FindNeighbour(float side)
    {
        var corner = Corner(side, Bottom, 0f);
        var (closest, least) = (default(Cover), AdjacentDistance);
        foreach (var other in all)
        {
            if (ReferenceEquals(other, this))
                continue;
            var turn = Util.AngleBetween(Angle, other.Angle) * side;
            var distance = Vector3.Distance(other.Corner(-side, other.Bottom, 0f), corner);
            if (turn >= -MostInward && turn <= MostOutward && distance <= least)
            {
                closest = other;
                least = distance;
            }
        }
        return closest;
    }
}
