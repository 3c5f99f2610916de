using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The walkable ground of the city, even where nothing is loaded yet: sidewalks, crosswalks, lanes, and the ground of the blocks, but not
/// the space inside houses and other solid objects. Roads aren't walkable.
/// </summary>
public sealed class CityWalks : IGroundPlan
{
    const float Cell = CityCell.Size;

    /// <summary>Distance from the end of a junction to the near side of a crosswalk, in meters.</summary>
    const float CrossingFrom = 0.2f;

    /// <summary>Distance from the end of a junction to the far side of a crosswalk, in meters.</summary>
    const float CrossingTo = 3.4f;

    /// <summary>Distance that a crosswalk reaches onto the sidewalks, in meters.</summary>
    const float SidewalkOverlap = 0.6f;

    readonly Dictionary<(int, int), List<(Vector3 A, Vector3 B, Vector3 C)>> ground = [];
    readonly Dictionary<(int, int), List<(Bounds Solid, Matrix4x4 Place)>> solids = [];

    public CityWalks(CityPlan plan)
    {
        var net = CityPlan.Streets;
        foreach (var junction in net.Junctions)
        foreach (var border in junction.Borders)
            AddSidewalk(border);
        for (var s = 0; s < net.Streets.Count; s++)
            AddStreet(net, s);
        foreach (var block in plan.Blocks)
            if (block.District is not null)
                foreach (var (a, b, c) in Underpass.GroundOutside(block).SelectMany(Polygons.Triangulate))
                    AddBlockGround(a, b, c);
        var (low, high) = Pier.Deck;
        AddQuad(
            new(low.X, Pier.DeckLevel, low.Y),
            new(low.X, Pier.DeckLevel, high.Y),
            new(high.X, Pier.DeckLevel, high.Y),
            new(high.X, Pier.DeckLevel, low.Y)
        );
        foreach (var (a, b, c, d) in QuaySteps.All.SelectMany(static quay => quay.Floors()))
            AddQuad(a, b, c, d);
        foreach (var thing in plan.Cells.SelectMany(static cell => cell.Things))
            AddSolid(thing);
    }

    void AddSidewalk(StreetNet.Border border)
    {
        foreach (var (a, b, outerB, outerA) in border.Strips())
            AddQuad(
                At(a, StreetBuilder.CurbHeight),
                At(outerA, StreetBuilder.CurbHeight),
                At(outerB, StreetBuilder.CurbHeight),
                At(b, StreetBuilder.CurbHeight)
            );
    }

    void AddStreet(StreetNet net, int street)
    {
        var (kind, (from, to)) = (net.Streets[street].Kind, net.Stretch(street));
        if (kind.IsHighway)
            return;
        foreach (var border in net.SidesOf(street))
            AddSidewalk(border);
        var direction = Vector2.Normalize(to - from);
        var aside = StreetNet.LeftOf(direction) * (kind.Half + SidewalkOverlap);
        if (kind == StreetKind.Lane)
            Strip(from, to);
        else
        {
            if (net.HasCrossing(net.Streets[street].From))
                Strip(from + direction * CrossingFrom, from + direction * CrossingTo);
            if (net.HasCrossing(net.Streets[street].To))
                Strip(to - direction * CrossingTo, to - direction * CrossingFrom);
        }

        void Strip(Vector2 a, Vector2 b) => AddQuad(At(a - aside, 0.02f), At(a + aside, 0.02f), At(b + aside, 0.02f), At(b - aside, 0.02f));
    }

    /// <summary>Adds a triangle in pieces small enough to follow the land.</summary>
    void AddBlockGround(Vector2 a, Vector2 b, Vector2 c)
    {
        const float maxLength = 30f;
        var (ab, bc, ca) = (Vector2.Distance(a, b), Vector2.Distance(b, c), Vector2.Distance(c, a));
        if (MathF.Max(ab, MathF.Max(bc, ca)) <= maxLength)
        {
            Add(At(a, 0.02f), At(c, 0.02f), At(b, 0.02f));
            return;
        }
        if (bc >= ab && bc >= ca)
            (a, b, c) = (b, c, a);
        else if (ca >= ab)
            (a, b, c) = (c, a, b);
        var middle = (a + b) / 2f;
        AddBlockGround(a, middle, c);
        AddBlockGround(middle, b, c);
    }

    static Vector3 At(Vector2 position, float up) => CityLand.On(position, up);

    void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        Add(a, b, c);
        Add(a, c, d);
    }

    void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        foreach (var cell in CellsOf(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c))))
            ListAt(ground, cell).Add((a, b, c));
    }

    void AddSolid(CityThing thing)
    {
        var transform =
            Matrix4x4.CreateScale(thing.Scale)
            * Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(0f, thing.Heading, 0f))
            * Matrix4x4.CreateTranslation(thing.Foot);
        foreach (var solid in thing.Model.Solid is { } one ? [one, .. thing.Model.Posts] : thing.Model.Posts)
        {
            var around = solid.Transformed(transform);
            foreach (var cell in CellsOf(around.Min, around.Max))
                ListAt(solids, cell).Add((solid, Matrix4x4.CreateTranslation(solid.Center) * transform));
        }
    }

    static List<T> ListAt<T>(Dictionary<(int, int), List<T>> lists, (int, int) cell)
    {
        if (!lists.TryGetValue(cell, out var list))
            lists[cell] = list = [];
        return list;
    }

    static IEnumerable<(int, int)> CellsOf(Vector3 low, Vector3 high)
    {
        for (var x = (int)MathF.Floor(low.X / Cell); x <= (int)MathF.Floor(high.X / Cell); x++)
        for (var z = (int)MathF.Floor(low.Z / Cell); z <= (int)MathF.Floor(high.Z / Cell); z++)
            yield return (x, z);
    }

    public void AddGround(GroundShapes shapes)
    {
        foreach (var cell in CellsOf(shapes.Area.Min, shapes.Area.Max))
        {
            if (ground.TryGetValue(cell, out var triangles))
                foreach (var (a, b, c) in triangles)
                    shapes.AddTriangle(a, b, c);
            if (solids.TryGetValue(cell, out var boxes))
                foreach (var (solid, transform) in boxes)
                    shapes.AddBox(solid.Size, transform);
        }
    }
}
