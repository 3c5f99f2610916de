using System.Numerics;

namespace ZarnEngine;

/// <summary>The answer to a search for a path. Keep one and hand it in again: it costs no memory then.</summary>
public sealed class NavigationPath
{
    readonly List<Vector3> corners = [];

    /// <summary>On the ground, from where the walker stands to his goal; none when there is no ground near him.</summary>
    public IReadOnlyList<Vector3> Corners => corners;

    /// <summary>It leads to the goal. Otherwise it ends where the walker can come nearest to it.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>In metres, from corner to corner.</summary>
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

    internal void Take(NavigationPath other)
    {
        corners.Clear();
        corners.AddRange(other.corners);
        IsComplete = other.IsComplete;
    }
}
