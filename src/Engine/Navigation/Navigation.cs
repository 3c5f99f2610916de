using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Questions of those who walk: where they can stand and how they get somewhere. Points are on the ground, in metres. In a scene
/// without walkable ground of its own everything counts as open country.
/// </summary>
public static class Navigation
{
    /// <summary>How far <see cref="FindClosestEdge"/> looks, metres, and into how many directions.</summary>
    const float EdgeDistance = 10f;
    const int EdgeDirections = 16;

    /// <summary>How far off the ground somebody still stands on it, metres.</summary>
    const float StandingHeight = 0.5f;

    /// <summary>What following the ground's changes took of this frame.</summary>
    public static double UpdateSeconds => World.UpdateSeconds;

    /// <summary>The rectangles that all walkable ground consists of, for looking at them: their corners from above clockwise.</summary>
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

    /// <summary>From now on ways are made only so near to a place: for those who are there while the player drives past.</summary>
    public static void MakeOnlyAround(Vector3 place, float metres) => World.Needed = (place, metres);

    /// <summary>In the whole region again.</summary>
    public static void MakeEverywhere() => World.Needed = null;

    /// <summary>The walkable point nearest to a place, at most so far from it.</summary>
    public static bool FindNearest(Vector3 place, float maxDistance, out Vector3 point, NavigationAreas areas = NavigationAreas.All)
    {
        point = place;
        if (World.IsOpenCountry)
            return true;
        if (!World.Mesh.FindNearest(place, maxDistance, areas, out var nearest))
            return false;
        point = nearest.Point;
        return true;
    }

    /// <summary>Somebody can stand here; the height may differ by half a metre.</summary>
    public static bool IsOnMesh(Vector3 place, NavigationAreas areas = NavigationAreas.All) =>
        World.IsOpenCountry || Stand(place, areas, out _);

    static bool Stand(Vector3 place, NavigationAreas areas, out PatchPlace on) =>
        World.Mesh.FindNearest(place, StandingHeight, areas, out on)
        && MathF.Abs(on.Point.X - place.X) + MathF.Abs(on.Point.Z - place.Z) < 0.01f;

    /// <summary>The nearest place where the walkable ground ends; false when there is none within 10 m.</summary>
    public static bool FindClosestEdge(Vector3 place, out Vector3 edge, NavigationAreas areas = NavigationAreas.All)
    {
        edge = place;
        if (World.IsOpenCountry || !Stand(place, areas, out var from))
            return false;
        var least = float.MaxValue;
        for (var i = 0; i < EdgeDirections; i++)
        {
            var (x, z) = MathF.SinCos(MathF.Tau * i / EdgeDirections);
            if (World.Mesh.Walk(from, from.Point + new Vector3(x, 0f, z) * EdgeDistance, areas, out var end))
                continue;
            if (Vector3.DistanceSquared(from.Point, end) is var distance && distance < least)
                (least, edge) = (distance, end);
        }
        return least < float.MaxValue;
    }

    /// <summary>The straight way from a walkable point to another is free. Otherwise <paramref name="end"/> is where it ends.</summary>
    public static bool IsWayFree(Vector3 from, Vector3 to, out Vector3 end, NavigationAreas areas = NavigationAreas.All)
    {
        end = to;
        if (World.IsOpenCountry)
            return true;
        end = from;
        return Stand(from, areas, out var start) && World.Mesh.Walk(start, to, areas, out end);
    }

    /// <summary>
    /// The shortest way, now, between the walkable points nearest to both, within a few streets: farther goals count as out of reach.
    /// True when it leads to the goal.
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
    /// The same over any distance, worked out on another thread. The path is filled in a later frame, just before the caller goes on.
    /// </summary>
    public static Task<bool> FindLongPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas = NavigationAreas.All) =>
        World.IsOpenCountry ? Task.FromResult(FindPath(from, to, path, areas)) : World.FindLongPath(from, to, path, areas);
}
