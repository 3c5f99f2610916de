using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Creates the city's street network: the streets between the blocks, as each district requires them, with bridges, lanes, and the ring.
/// </summary>
public sealed class CityStreets
{
    /// <summary>Columns of the avenues that run through the whole city from south to north.</summary>
    static readonly int[] AvenueColumns = [3, 9, 14];

    /// <summary>Rows of the avenues that run through the whole city from west to east.</summary>
    static readonly int[] AvenueRows = [4, 9];

    /// <summary>Rows of the streets that cross the river.</summary>
    public static IReadOnlyList<int> BridgeRows { get; } = [2, 4, 9, 12];

    /// <summary>Corners at the edge of the city from which roads lead to the ring.</summary>
    static readonly (int Column, int Row)[] Exits = [(0, 2), (0, 9), (3, 14), (9, 14), (14, 14), (19, 9), (19, 4)];

    /// <summary>Nodes by twice their column and row. Odd numbers lie halfway between two corners.</summary>
    readonly Dictionary<(int, int), int> nodeAt = [];

    readonly List<Vector2> nodes = [];
    readonly List<Street> streets = [];
    readonly HashSet<(int, int)> halfWay = [];

    public static StreetNet Make() => new CityStreets().Draw();

    StreetNet Draw()
    {
        var lanes = Lanes().ToArray();
        foreach (var (from, to) in lanes)
        {
            halfWay.Add(from);
            halfWay.Add(to);
        }
        for (var column = 0; column <= CityMap.Columns; column++)
        for (var row = 0; row <= CityMap.Rows; row++)
        {
            if (column < CityMap.Columns && IsKept(column, row, isAcross: true))
                Lay((2 * column, 2 * row), (2 * column + 2, 2 * row), KindOf(row, AvenueRows), column == CityMap.RiverColumn);
            if (row < CityMap.Rows && IsKept(column, row, isAcross: false))
                Lay((2 * column, 2 * row), (2 * column, 2 * row + 2), KindOf(column, AvenueColumns));
        }
        foreach (var (from, to) in lanes)
            Lay(from, to, StreetKind.Lane);
        LayHillRoad();
        RemoveDeadEnds();
        LayRing();
        return WithoutUnusedNodes();
    }

    static StreetKind KindOf(int line, int[] avenues) => avenues.Contains(line) ? StreetKind.Avenue : StreetKind.Street;

    /// <summary>Whether there is a street from this corner to the next one, to the east or to the north.</summary>
    static bool IsKept(int column, int row, bool isAcross)
    {
        if (HillRoad.Replaces(column, row, isAcross))
            return false;
        if (HillRoad.Needs(column, row, isAcross))
            return true;
        var (other, own) = isAcross ? ((column, row - 1), (column, row)) : ((column - 1, row), (column, row));
        if (isAcross && column == CityMap.RiverColumn)
            return BridgeRows.Contains(row);
        var (site, beside) = (CitySite.At(own.column, own.row), CitySite.At(other.Item1, other.Item2));
        if (site is not null || beside is not null)
            return site != beside;
        var (a, b) = (CityMap.At(other.Item1, other.Item2), CityMap.At(own.column, own.row));
        if (a != b || a is not { } district)
            return true;
        var line = isAcross ? row : column;
        if ((isAcross ? AvenueRows : AvenueColumns).Contains(line))
            return true;
        return district switch
        {
            District.Center or District.OldTown => true,
            District.Docks => isAcross || column % 2 == 0,
            District.Works => isAcross ? row % 2 == 0 : column % 3 == 0,
            District.Estate => isAcross ? row % 2 == 0 : column % 2 == 0,
            District.Beach => isAcross || column % 2 == 0,
            _ => Chance(column, row, isAcross ? 1 : 2) > 0.36f,
        };
    }

    /// <summary>Narrow lanes through the blocks of the old town, alternating between the two directions.</summary>
    static IEnumerable<((int, int) From, (int, int) To)> Lanes()
    {
        for (var column = 0; column < CityMap.Columns; column++)
        for (var row = 0; row < CityMap.Rows; row++)
            if (CityMap.At(column, row) == District.OldTown && CitySite.At(column, row) is null)
                yield return (column + row) % 2 == 0
                    ? ((2 * column + 1, 2 * row), (2 * column + 1, 2 * row + 2))
                    : ((2 * column, 2 * row + 1), (2 * column + 2, 2 * row + 1));
    }

    void Lay((int X, int Y) from, (int X, int Y) to, StreetKind kind, bool isBridge = false)
    {
        var middle = ((from.X + to.X) / 2, (from.Y + to.Y) / 2);
        if (kind != StreetKind.Lane && halfWay.Contains(middle))
        {
            streets.Add(new(NodeAt(from), NodeAt(middle), kind));
            streets.Add(new(NodeAt(middle), NodeAt(to), kind));
        }
        else
            streets.Add(new(NodeAt(from), NodeAt(to), kind) { IsBridge = isBridge });
    }

    int NodeAt((int X, int Y) corner)
    {
        if (nodeAt.TryGetValue(corner, out var node))
            return node;
        nodes.Add(CityMap.Corner(corner.X / 2f, corner.Y / 2f) + Irregularity(corner.X, corner.Y));
        return nodeAt[corner] = nodes.Count - 1;
    }

    /// <summary>
    /// Returns the random offset of a corner. Only corners inside the old town and the hill district are moved, and none on avenues.
    /// </summary>
    static Vector2 Irregularity(int x, int y)
    {
        if (x % 2 != 0 || y % 2 != 0)
            return default;
        var (column, row) = (x / 2, y / 2);
        if (AvenueColumns.Contains(column) || AvenueRows.Contains(row))
            return default;
        var district = CityMap.At(column, row);
        if (
            district != CityMap.At(column - 1, row)
            || district != CityMap.At(column, row - 1)
            || district != CityMap.At(column - 1, row - 1)
        )
            return default;
        var maxOffset = district switch
        {
            District.OldTown => 15f,
            District.Hill => 26f,
            _ => 0f,
        };
        return maxOffset * new Vector2(Chance(column, row, 3) * 2f - 1f, Chance(column, row, 4) * 2f - 1f);
    }

    /// <summary>Returns a pseudorandom number from 0 to 1 that's always the same for the same place.</summary>
    static float Chance(int x, int y, int seed) => 0.5f + 0.5f * Noise.At(x, y, seed: seed);

    void RemoveDeadEnds()
    {
        while (true)
        {
            var ends = streets
                .SelectMany(static street => (int[])[street.From, street.To])
                .CountBy(static node => node)
                .Where(static node => node.Value == 1)
                .Select(static node => node.Key)
                .ToHashSet();
            if (streets.RemoveAll(street => ends.Contains(street.From) || ends.Contains(street.To)) == 0)
                return;
        }
    }

    void LayHillRoad()
    {
        var last = NodeAt((2 * HillRoad.Column, 2 * HillRoad.Row - 2));
        foreach (var position in HillRoad.Points)
        {
            nodes.Add(position);
            streets.Add(new(last, nodes.Count - 1, StreetKind.Street));
            last = nodes.Count - 1;
        }
        streets.Add(new(last, NodeAt((2 * HillRoad.Column, 2 * HillRoad.Row + 2)), StreetKind.Street));
    }

    void LayRing()
    {
        var first = nodes.Count;
        nodes.AddRange(CityRing.Points);
        var count = CityRing.Points.Count;
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (first + i, first + (i + 1) % count);
            streets.Add(new(a, b, StreetKind.Highway) { IsBridge = MathF.Max(IsWater(nodes[a]), IsWater(nodes[b])) > 0f });
        }
        foreach (var (column, row) in Exits)
        {
            var exit = NodeAt((2 * column, 2 * row));
            var ring = Enumerable.Range(first, count).MinBy(node => Vector2.DistanceSquared(nodes[node], nodes[exit]));
            streets.Add(new(exit, ring, StreetKind.Street));
        }

        static float IsWater(Vector2 position) => MathF.Max(CityMap.OffShore(position) - 6f, CityMap.InRiver(position) + 14f);
    }

    /// <summary>Returns the street network without unused nodes.</summary>
    StreetNet WithoutUnusedNodes()
    {
        var used = streets.SelectMany(static street => (int[])[street.From, street.To]).Distinct().Order().ToArray();
        var number = used.Index().ToDictionary(static pair => pair.Item, static pair => pair.Index);
        return new(
            [.. used.Select(node => nodes[node])],
            [.. streets.Select(street => street with { From = number[street.From], To = number[street.To] })]
        );
    }
}
