using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Finds the shortest path from patch to patch with A*, then pulls it tight around the corners. Its buffers are reused, so only one thread
/// may use it at a time.
/// </summary>
sealed class PathSearch(NavigationMesh mesh)
{
    /// <summary>How a patch was reached.</summary>
    struct Node
    {
        /// <summary>Number of the search that this entry belongs to. Entries of earlier searches are ignored.</summary>
        public int Search;

        public bool IsDone;
        public float Cost;
        public Vector3 Point;

        /// <summary>Left end of the side through which the patch was reached, as seen when following the path.</summary>
        public Vector3 Left;

        /// <summary>Right end of the side through which the patch was reached, as seen when following the path.</summary>
        public Vector3 Right;

        public NavigationTile? FromTile;
        public int FromPatch;
    }

    readonly PriorityQueue<(NavigationTile Tile, int Patch), float> open = new();
    readonly List<(Vector3 Left, Vector3 Right)> gates = [];
    Node[]?[] nodes = [];
    int search;

    // The current search.
    Vector3 goal;
    NavigationAreas areas;

    /// <summary>
    /// Finds a path. If the goal can't be reached within the maximum number of patches, this returns false, and the path leads only part of
    /// the way.
    /// </summary>
    public bool Find(PatchPoint from, PatchPoint to, NavigationAreas areas, int maxPatches, NavigationPath path)
    {
        goal = to.Point;
        this.areas = areas;
        search++;
        open.Clear();
        if (nodes.Length < mesh.SlotCount)
            Array.Resize(ref nodes, Math.Max(mesh.SlotCount, nodes.Length * 2));
        NodeOf(from.Tile, from.Patch) = new() { Search = search, Point = from.Point };
        open.Enqueue((from.Tile, from.Patch), 0f);

        var (nearest, minDistance) = ((from.Tile, from.Patch), Vector3.Distance(from.Point, goal));
        while (open.TryDequeue(out var next, out _) && maxPatches > 0)
        {
            ref var node = ref NodeOf(next.Tile, next.Patch);
            if (node.IsDone)
                continue;
            node.IsDone = true;
            maxPatches--;
            if (ReferenceEquals(next.Tile, to.Tile) && next.Patch == to.Patch)
            {
                PullTight(from.Point, next.Tile, next.Patch, goal, path);
                return path.IsComplete = true;
            }
            if (Vector3.Distance(node.Point, goal) is var distance && distance < minDistance)
            {
                nearest = next;
                minDistance = distance;
            }
            Expand(next.Tile, next.Patch, node.Cost, node.Point);
        }
        PullTight(from.Point, nearest.Tile, nearest.Patch, nearest.Tile.Nearest(nearest.Patch, goal), path);
        return path.IsComplete = false;
    }

    /// <summary>Frees the buffers, and with them the tiles that they refer to.</summary>
    public void ReleaseBuffers()
    {
        nodes = [];
        open.Clear();
    }

    ref Node NodeOf(NavigationTile tile, int patch)
    {
        ref var tileNodes = ref nodes[tile.Slot];
        if (tileNodes is null || tileNodes.Length < tile.Patches.Length)
            tileNodes = new Node[tile.Patches.Length];
        return ref tileNodes[patch];
    }

    void Expand(NavigationTile tile, int patch, float cost, Vector3 point)
    {
        ref readonly var on = ref tile.Patches[patch];
        foreach (ref readonly var link in tile.Links.AsSpan(on.FirstLink, on.LinkCount))
            Visit(tile, patch, cost, point, tile, link.To, link.Side, link.From, link.Until);
        for (var side = PatchSide.Right; side <= PatchSide.Near; side++)
        {
            if (!NavigationTile.Touches(on, side) || tile.Neighbors[(int)side] is not { } next)
                continue;
            foreach (var other in next.Rims[(int)NavigationTile.Opposite(side)])
                if (NavigationTile.Share(tile, patch, next, other, side, out var from, out var until))
                    Visit(tile, patch, cost, point, next, other, side, from, until);
        }
    }

    void Visit(
        NavigationTile tile,
        int patch,
        float cost,
        Vector3 point,
        NavigationTile toTile,
        int toPatch,
        PatchSide side,
        byte from,
        byte until
    )
    {
        ref var node = ref NodeOf(toTile, toPatch);
        if (node.Search == search && node.IsDone || !mesh.IsAllowed(toTile.Patches[toPatch], areas))
            return;
        var (start, end) = (tile.OnSide(patch, side, from), tile.OnSide(patch, side, until));
        var gate = Vector3.Lerp(start, end, Crossing(point, start, end, side));
        cost += Vector3.Distance(point, gate);
        if (node.Search == search && node.Cost <= cost)
            return;
        node = new()
        {
            Search = search,
            Cost = cost,
            Point = gate,
            // A side always runs toward +x or +z from start to end, so the direction of travel decides which end is on the left.
            Left = side is PatchSide.Right or PatchSide.Near ? end : start,
            Right = side is PatchSide.Right or PatchSide.Near ? start : end,
            FromTile = tile,
            FromPatch = patch,
        };
        open.Enqueue((toTile, toPatch), cost + Vector3.Distance(gate, goal));
    }

    /// <summary>
    /// Returns where the straight line to the goal crosses a side, from 0 to 1. If it misses the side, this is the nearer end.
    /// </summary>
    float Crossing(Vector3 point, Vector3 start, Vector3 end, PatchSide side)
    {
        var axis = side is PatchSide.Right or PatchSide.Left ? 0 : 2;
        var toGoal = goal[axis] - point[axis];
        var share = toGoal == 0f ? 0f : Math.Clamp((start[axis] - point[axis]) / toGoal, 0f, 1f);
        var across = point[2 - axis] + (goal[2 - axis] - point[2 - axis]) * share;
        return Math.Clamp((across - start[2 - axis]) / (end[2 - axis] - start[2 - axis]), 0f, 1f);
    }

    /// <summary>Finds the shortest line through all sides between the patches, with the funnel algorithm.</summary>
    void PullTight(Vector3 from, NavigationTile tile, int patch, Vector3 end, NavigationPath path)
    {
        gates.Clear();
        gates.Add((end, end));
        for (var (one, at) = (tile, patch); NodeOf(one, at) is { FromTile: { } before } node; (one, at) = (before, node.FromPatch))
            gates.Add((node.Left, node.Right));
        gates.Reverse();

        path.Clear();
        path.Add(from);
        var (apex, left, right) = (from, from, from);
        var (leftGate, rightGate) = (-1, -1);
        for (var i = 0; i < gates.Count; i++)
        {
            var gate = gates[i];
            if (Turn(apex, right, gate.Right) <= 0f)
            {
                if (Same(apex, right) || Turn(apex, left, gate.Right) > 0f)
                {
                    right = gate.Right;
                    rightGate = i;
                }
                else
                {
                    path.Add(left);
                    apex = left;
                    right = left;
                    i = leftGate;
                    rightGate = leftGate;
                    continue;
                }
            }
            if (Turn(apex, left, gate.Left) >= 0f)
            {
                if (Same(apex, left) || Turn(apex, right, gate.Left) < 0f)
                {
                    left = gate.Left;
                    leftGate = i;
                }
                else
                {
                    path.Add(right);
                    apex = right;
                    left = right;
                    i = rightGate;
                    leftGate = rightGate;
                }
            }
        }
        path.Add(end);
    }

    static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-6f;

    /// <summary>
    /// Returns a positive number if the third point lies to the right of the line through the first two, as seen from above.
    /// </summary>
    static float Turn(Vector3 a, Vector3 b, Vector3 c) => (c.X - a.X) * (b.Z - a.Z) - (b.X - a.X) * (c.Z - a.Z);
}
