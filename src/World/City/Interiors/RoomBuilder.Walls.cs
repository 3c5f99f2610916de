using System.Numerics;

namespace ZarnWorld;

sealed partial class RoomBuilder
{
    const float Thickness = 0.24f;

    /// <summary>Height of the paneling, in meters.</summary>
    const float PanelingHeight = 1f;

    const float Skirting = 0.12f;
    const float Rail = 0.05f;

    /// <summary>Maximum distance between the vertices of large surfaces, in meters. The lamps' light is stored in the vertices.</summary>
    const float Spacing = 1.2f;

    /// <summary>Color above the paneling, for the walls that are added next.</summary>
    public Color Wall { get; set; } = new(0.86f, 0.83f, 0.75f);

    public Color Paneling { get; set; } = new(0.58f, 0.58f, 0.56f);
    public Color Trim { get; set; } = new(0.3f, 0.28f, 0.27f);
    public float WallHeight { get; set; } = 3.4f;

    /// <summary>Adds a wall along x or z, with gaps for the doorways in it.</summary>
    public void AddWall(float x1, float z1, float x2, float z2, params ReadOnlySpan<Doorway> doors)
    {
        var isAlongX = z1 == z2;
        var (from, to) = isAlongX ? (MathF.Min(x1, x2), MathF.Max(x1, x2)) : (MathF.Min(z1, z2), MathF.Max(z1, z2));
        List<(float From, float To)> gaps = [];
        foreach (var door in doors)
        {
            var at = isAlongX ? door.Place.X : door.Place.Z;
            gaps.Add((at - door.Width / 2f, at + door.Width / 2f));
            AddFrame(door);
        }
        gaps.Sort();
        var start = from;
        foreach (var (gapFrom, gapTo) in gaps)
        {
            Piece(start, gapFrom, 0f);
            Piece(gapFrom, gapTo, Doorway.Height);
            start = gapTo;
        }
        Piece(start, to, 0f);

        void Piece(float a, float b, float low)
        {
            if (b - a < 0.01f)
                return;
            var (middle, length, up) = ((a + b) / 2f, b - a, Floor + (low + WallHeight) / 2f);
            var center = isAlongX ? new Vector3(middle, up, z1) : new Vector3(x1, up, middle);
            var size = isAlongX ? new Vector3(length, WallHeight - low, Thickness) : new Vector3(Thickness, WallHeight - low, length);
            Bounds body = new(center, size);
            solids.Add(body);
            walls.Add(body);
            var (min, max) = (body.Min with { Y = 0f }, body.Max with { Y = 0f });
            if (isAlongX)
            {
                Side(new(min.X, 0f, max.Z), Vector3.UnitX, length, low, WallHeight);
                Side(new(max.X, 0f, min.Z), -Vector3.UnitX, length, low, WallHeight);
            }
            else
            {
                Side(min, Vector3.UnitZ, length, low, WallHeight);
                Side(max, -Vector3.UnitZ, length, low, WallHeight);
            }
        }
    }

    /// <summary>
    /// Adds the inside of the outer walls. It's visible only from inside, so that a camera outside can look into the rooms. It has no
    /// colliders, because <see cref="OuterWalls"/> has them.
    /// </summary>
    public void AddLining(float x1, float z1, float x2, float z2, IReadOnlyList<Doorway> doors)
    {
        const float inside = 0.32f;
        All(new(x1, 0f, z1 + inside), Vector3.UnitX, x2 - x1, doors.Where(door => door.IsAlongX && door.Place.Z == z1));
        All(new(x2, 0f, z2 - inside), -Vector3.UnitX, x2 - x1, doors.Where(door => door.IsAlongX && door.Place.Z == z2));
        All(new(x1 + inside, 0f, z2), -Vector3.UnitZ, z2 - z1, doors.Where(door => !door.IsAlongX && door.Place.X == x1));
        All(new(x2 - inside, 0f, z1), Vector3.UnitZ, z2 - z1, doors.Where(door => !door.IsAlongX && door.Place.X == x2));

        void All(Vector3 corner, Vector3 along, float length, IEnumerable<Doorway> gaps)
        {
            var start = 0f;
            foreach (var door in gaps.OrderBy(door => Vector3.Dot(door.Place - corner, along)))
            {
                var at = Vector3.Dot(door.Place - corner, along);
                Side(corner + along * start, along, at - door.Width / 2f - start, 0f, WallHeight);
                Side(corner + along * (at - door.Width / 2f), along, door.Width, Doorway.OuterHeight, WallHeight);
                start = at + door.Width / 2f;
            }
            Side(corner + along * start, along, length - start, 0f, WallHeight);
        }
    }

    /// <summary>Adds one side of a wall. It faces <paramref name="along"/> × up.</summary>
    void Side(Vector3 corner, Vector3 along, float length, float low, float high)
    {
        if (length < 0.01f)
            return;
        if (low < PanelingHeight)
        {
            Surface(corner, along, length, low, PanelingHeight, Paneling);
            var before = 0.015f * Vector3.Cross(along, Vector3.UnitY);
            Surface(corner + before, along, length, low, low + Skirting, Trim);
            Surface(corner + before, along, length, PanelingHeight, PanelingHeight + Rail, Trim);
        }
        Surface(corner, along, length, MathF.Max(low, PanelingHeight), high, Wall);
    }

    void Surface(Vector3 corner, Vector3 along, float length, float low, float high, Color color)
    {
        Mesh.Slot("Paint").Color = color;
        Grid(corner with { Y = Floor + low }, along * length, new(0f, high - low, 0f));
    }

    /// <summary>Adds a flat surface divided by a grid of vertices. It faces <paramref name="along"/> × <paramref name="up"/>.</summary>
    void Grid(Vector3 corner, Vector3 along, Vector3 up, Func<Vector3, Vector2>? texturePoint = null)
    {
        surfaces.Add(Bounds.FromMinMax(Vector3.Min(corner, corner + along + up), Vector3.Max(corner, corner + along + up)));
        var normal = Vector3.Normalize(Vector3.Cross(along, up));
        var (columns, rows) = ((int)MathF.Ceiling(along.Length() / Spacing), (int)MathF.Ceiling(up.Length() / Spacing));
        for (var row = 0; row <= rows; row++)
        for (var column = 0; column <= columns; column++)
        {
            var at = corner + along * ((float)column / columns) + up * ((float)row / rows);
            var made = Mesh.Vertex(at, normal, texturePoint?.Invoke(at) ?? default);
            if (row == 0 || column == 0)
                continue;
            Mesh.Quad(made - columns - 2, made - columns - 1, made, made - 1);
        }
    }

    /// <summary>Adds a door frame, which also covers the open ends of the wall.</summary>
    void AddFrame(Doorway door)
    {
        const float wide = 0.11f;
        const float deep = Thickness + 0.07f;
        const float overlap = 0.02f;
        Mesh.Slot("Paint").Color = Trim;
        var along = door.IsAlongX ? Vector3.UnitX : Vector3.UnitZ;
        var depth = door.IsAlongX ? new Vector3(0f, 0f, deep) : new Vector3(deep, 0f, 0f);
        var foot = door.Place with { Y = Floor };
        foreach (var side in (float[])[-1f, 1f])
            Mesh.Box(
                foot + along * (side * (door.Width / 2f + wide / 2f - overlap)) + new Vector3(0f, Doorway.Height / 2f, 0f),
                along * wide + depth + new Vector3(0f, Doorway.Height, 0f)
            );
        Mesh.Box(
            foot + new Vector3(0f, Doorway.Height + wide / 2f - overlap, 0f),
            along * (door.Width + 2f * (wide - overlap)) + depth + new Vector3(0f, wide, 0f)
        );
    }
}
