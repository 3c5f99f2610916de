using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Questions of those who walk: where they can stand and how they get somewhere. Points are on the ground, in metres. In a scene
/// without walkable ground of its own everything counts as open country.
/// </summary>
public static class Navigation
{
    /// <summary>The walkable point nearest to a place, at most so far from it.</summary>
    public static bool FindNearest(Vector3 place, float maxDistance, out Vector3 point, NavigationAreas areas = NavigationAreas.All)
    {
        point = place;
        return true;
    }

    /// <summary>Somebody can stand here; the height may differ by half a metre.</summary>
    public static bool IsOnMesh(Vector3 place, NavigationAreas areas = NavigationAreas.All) => true;

    /// <summary>The nearest place where the walkable ground ends; false when there is none within 10 m.</summary>
    public static bool FindClosestEdge(Vector3 place, out Vector3 edge, NavigationAreas areas = NavigationAreas.All)
    {
        edge = place;
        return false;
    }

    /// <summary>The straight way from one walkable point to another is free. Otherwise <paramref name="end"/> is where it ends.</summary>
    public static bool IsWayFree(Vector3 from, Vector3 to, out Vector3 end, NavigationAreas areas = NavigationAreas.All)
    {
        end = to;
        return true;
    }

    /// <summary>
    /// The shortest way, now: for distances within a few streets. True when it leads to the goal.
    /// </summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas = NavigationAreas.All)
    {
        path.Clear();
        path.Add(from);
        path.Add(to);
        return path.IsComplete = true;
    }

    /// <summary>
    /// The same over any distance, worked out on another thread. The path is filled in a later frame, just before the caller goes on;
    /// it must not be used for something else until then.
    /// </summary>
    public static Task<bool> FindLongPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas = NavigationAreas.All) =>
        Task.FromResult(FindPath(from, to, path, areas));
}
