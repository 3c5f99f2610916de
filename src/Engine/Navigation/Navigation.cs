using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Pathfinding for characters on foot: where they can stand and how they get somewhere. Points are on the ground, in meters. In a scene
/// without a <see cref="NavigationSurface"/>, characters can walk anywhere.
/// </summary>
public static class Navigation
{
    /// <summary>Maximum distance to an edge that <see cref="FindClosestEdge"/> finds, in meters.</summary>
    const float EdgeDistance = 10f;

    /// <summary>Number of directions in which <see cref="FindClosestEdge"/> searches.</summary>
    const int EdgeDirections = 16;

    /// <summary>Distance to the ground, in meters, within which a character still stands on it.</summary>
    const float StandingHeight = 0.5f;

    /// <summary>Time spent on updating the ground in this frame.</summary>
    public static double UpdateSeconds => World.UpdateSeconds;

    /// <summary>All rectangles of walkable ground, for debugging: their corners, clockwise from above.</summary>
    public static IEnumerable<(Vector3 A, Vector3 B, Vector3 C, Vector3 D)> Patches =>
        from tile in World.Mesh.Tiles
        from patch in Enumerable.Range(0, tile.Patches.Length)
        let one = tile.Patches[patch]
        select (
            tile.OnSide(patch, PatchSide.Left, one.MinZ),
            tile.OnSide(patch, PatchSide.Left, one.MaxZ),
            tile.OnSide(patch, PatchSide.Right, one.MaxZ),
            tile.OnSide(patch, PatchSide.Right, one.MinZ)
        );

    static NavigationWorld World => Game.Current.Navigation;

    /// <summary>
    /// From now on, builds ground only within this distance of a point. Used while the player drives, when only nearby pedestrians need it.
    /// </summary>
    public static void LimitTo(Vector3 center, float radius) => World.Needed = (center, radius);

    /// <summary>Builds ground in the whole region again.</summary>
    public static void RemoveLimit() => World.Needed = null;

    /// <summary>Finds the walkable point nearest to a position, within a maximum distance.</summary>
    public static bool FindNearest(Vector3 position, float maxDistance, out Vector3 point, NavigationAreas areas = NavigationAreas.All)
    {
        point = position;
        if (World.IsOpenCountry)
            return true;
        if (!World.Mesh.FindNearest(position, maxDistance, areas, out var nearest))
            return false;
        point = nearest.Point;
        return true;
    }

    /// <summary>Returns whether a character can stand here. The height may be off by half a meter.</summary>
    public static bool IsOnMesh(Vector3 position, NavigationAreas areas = NavigationAreas.All) =>
        World.IsOpenCountry || Stand(position, areas, out _);

    static bool Stand(Vector3 position, NavigationAreas areas, out PatchPoint on) =>
        World.Mesh.FindNearest(position, StandingHeight, areas, out on)
        && MathF.Abs(on.Point.X - position.X) + MathF.Abs(on.Point.Z - position.Z) < 0.01f;

    /// <summary>
    /// Finds the nearest point where the walkable ground ends. Returns false if there is none within 10 m, or if the position itself isn't
    /// on walkable ground.
    /// </summary>
    public static bool FindClosestEdge(Vector3 position, out Vector3 edge, NavigationAreas areas = NavigationAreas.All)
    {
        edge = position;
        if (World.IsOpenCountry || !Stand(position, areas, out var from))
            return false;
        var minDistance = float.MaxValue;
        for (var i = 0; i < EdgeDirections; i++)
        {
            var (x, z) = MathF.SinCos(MathF.Tau * i / EdgeDirections);
            if (World.Mesh.Walk(from, from.Point + new Vector3(x, 0f, z) * EdgeDistance, areas, out var end))
                continue;
            if (Vector3.DistanceSquared(from.Point, end) is var distance && distance < minDistance)
            {
                minDistance = distance;
                edge = end;
            }
        }
        return minDistance < float.MaxValue;
    }

    /// <summary>
    /// Returns whether the straight line between two walkable points is free. If not, <paramref name="end"/> is where it is blocked.
    /// </summary>
    public static bool IsLineFree(Vector3 from, Vector3 to, out Vector3 end, NavigationAreas areas = NavigationAreas.All)
    {
        end = to;
        if (World.IsOpenCountry)
            return true;
        end = from;
        return Stand(from, areas, out var start) && World.Mesh.Walk(start, to, areas, out end);
    }

    /// <summary>
    /// Finds the shortest path from one position to another, each moved to the nearest walkable point. The path is ready when the method
    /// returns, but the search covers only a few streets. Returns false if it doesn't reach the goal.
    /// </summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas = NavigationAreas.All)
    {
        if (!World.IsOpenCountry)
            return World.FindPath(from, to, path, areas);
        path.Clear();
        path.Add(from);
        path.Add(to);
        return path.IsComplete = true;
    }

    /// <summary>
    /// Finds a path over any distance, on another thread. The path is filled in a later frame, just before the caller continues.
    /// </summary>
    public static Task<bool> FindLongPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas = NavigationAreas.All) =>
        World.IsOpenCountry ? Task.FromResult(FindPath(from, to, path, areas)) : World.FindLongPath(from, to, path, areas);
}
