using System.Numerics;

namespace ZarnEngine;

/// <summary>The result of a path search. Pass the same object again to avoid allocations.</summary>
public sealed class NavigationPath
{
    readonly List<Vector3> corners = [];

    /// <summary>Points on the ground, from the start to the goal. Empty if there is no ground near the start or the goal.</summary>
    public IReadOnlyList<Vector3> Corners => corners;

    /// <summary>Whether the path leads to the goal. If not, it ends at the point nearest to the goal that the search reached.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>Length of the path from corner to corner, in meters.</summary>
    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < corners.Count; i++)
                length += Vector3.Distance(corners[i - 1], corners[i]);
            return length;
        }
    }

    public void Clear()
    {
        corners.Clear();
        IsComplete = false;
    }

    internal void Add(Vector3 corner)
    {
        if (corners.Count == 0 || corners[^1] != corner)
            corners.Add(corner);
    }

    internal void CopyFrom(NavigationPath other)
    {
        corners.Clear();
        corners.AddRange(other.corners);
        IsComplete = other.IsComplete;
    }
}
