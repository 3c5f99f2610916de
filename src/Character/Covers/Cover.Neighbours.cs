using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where one wall ends another may go on: he who hides slips from one to the next.</summary>
public sealed partial class Cover
{
    public Cover? LeftAdjacent => leftAdjacent is { IsActiveAndEnabled: true } ? leftAdjacent : null;
    public Cover? RightAdjacent => rightAdjacent is { IsActiveAndEnabled: true } ? rightAdjacent : null;

    public bool IsLeftAdjacent(Cover? cover) => cover && ReferenceEquals(cover, leftAdjacent);

    public bool IsRightAdjacent(Cover? cover) => cover && ReferenceEquals(cover, rightAdjacent);

    /// <summary>How far a neighbour may be turned against this one, degrees: round an outer corner farther than round an inner.</summary>
    const float MostInward = 60f,
        MostOutward = 120f;

    void FindNeighbours()
    {
        if (FindNeighbour(-1f) is { } left)
            (leftAdjacent, left.rightAdjacent) = (left, this);
        if (FindNeighbour(1f) is { } right)
            (rightAdjacent, right.leftAdjacent) = (right, this);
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
                (closest, least) = (other, distance);
        }
        return closest;
    }
}
