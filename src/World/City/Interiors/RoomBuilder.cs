using System.Numerics;

namespace ZarnWorld;

/// <summary>Builds rooms of straight walls, in a building's own frame: what one sees, and what stops a body or a bullet.</summary>
sealed class RoomBuilder(string name)
{
    const float Thickness = 0.24f;

    readonly List<Bounds> solids = [];
    readonly List<(Bounds Box, float Heading)> covers = [];

    public MeshBuilder Look { get; } = new("Paint");
    /// <summary>Of the walls that follow.</summary>
    public Color Wall { get; set; } = new(0.8f, 0.8f, 0.77f);
    public float WallHeight { get; set; } = 3.4f;
    /// <summary>Of the floor that things stand on.</summary>
    public float Floor { get; set; }

    /// <summary>From one end to the other, along x or along z, around the doorways that lie in it.</summary>
    public void AddWall(float x1, float z1, float x2, float z2, params ReadOnlySpan<Doorway> doors)
    {
        var isAcross = z1 == z2;
        var (from, to) = isAcross ? (MathF.Min(x1, x2), MathF.Max(x1, x2)) : (MathF.Min(z1, z2), MathF.Max(z1, z2));
        List<(float From, float To)> gaps = [];
        foreach (var door in doors)
        {
            var at = isAcross ? door.Place.X : door.Place.Z;
            gaps.Add((at - door.Width / 2f, at + door.Width / 2f));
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
            if (b - a < 0.01f) return;
            var (middle, length, up) = ((a + b) / 2f, b - a, Floor + (low + WallHeight) / 2f);
            var centre = isAcross ? new Vector3(middle, up, z1) : new Vector3(x1, up, middle);
            var size = isAcross ? new Vector3(length, WallHeight - low, Thickness) : new Vector3(Thickness, WallHeight - low, length);
            Look.Slot("Paint").Color = Wall;
            Look.Box(centre, size);
            solids.Add(new(centre, size));
            // A painted band at the height of hips, as such walls have it.
            if (low > 0f) return;
            Look.Color = Wall * 0.72f;
            Look.Walls(centre with { Y = Floor } - new Vector3(size.X / 2f + 0.01f, 0f, size.Z / 2f + 0.01f),
                centre with { Y = Floor + 1f } + new Vector3(size.X / 2f + 0.01f, 0f, size.Z / 2f + 0.01f));
        }
    }

    /// <summary>
    /// What the outer walls look like from inside; from the street one sees through it. The building's own walls stop bodies and bullets.
    /// </summary>
    public void AddLining(float x1, float z1, float x2, float z2, IReadOnlyList<Doorway> doors)
    {
        const float inside = 0.32f, hips = 1f;
        Side(new(x1, 0f, z1 + inside), Vector3.UnitX, x2 - x1, doors.Where(door => door.IsAcross && door.Place.Z == z1));
        Side(new(x2, 0f, z2 - inside), -Vector3.UnitX, x2 - x1, doors.Where(door => door.IsAcross && door.Place.Z == z2));
        Side(new(x1 + inside, 0f, z2), -Vector3.UnitZ, z2 - z1, doors.Where(door => !door.IsAcross && door.Place.X == x1));
        Side(new(x2 - inside, 0f, z1), Vector3.UnitZ, z2 - z1, doors.Where(door => !door.IsAcross && door.Place.X == x2));

        void Side(Vector3 corner, Vector3 along, float length, IEnumerable<Doorway> gaps)
        {
            var start = 0f;
            foreach (var door in gaps.OrderBy(door => Vector3.Dot(door.Place - corner, along)))
            {
                var at = Vector3.Dot(door.Place - corner, along);
                Piece(start, at - door.Width / 2f, 0f);
                Piece(at - door.Width / 2f, at + door.Width / 2f, Doorway.Height + 0.2f);
                start = at + door.Width / 2f;
            }
            Piece(start, length, 0f);

            void Piece(float from, float to, float low)
            {
                if (low < hips) Panel(from, to, low, hips, Wall * 0.72f);
                Panel(from, to, MathF.Max(low, hips), WallHeight + Floor, Wall);
            }

            void Panel(float from, float to, float low, float high, Color color)
            {
                Look.Slot("Paint").Color = color;
                Vector3 a = corner + along * from, b = corner + along * to;
                Look.Face(a with { Y = low }, b with { Y = low }, b with { Y = high }, a with { Y = high });
            }
        }
    }

    /// <summary>A piece of furniture.</summary>
    /// <param name="hides">One can crouch behind it.</param>
    /// <param name="isSeen">Else something finer shows in its place.</param>
    public void AddBox(Color color, Vector3 foot, Vector3 size, bool hides = false, bool isSeen = true)
    {
        var centre = foot + new Vector3(0f, Floor + size.Y / 2f, 0f);
        if (isSeen)
        {
            Look.Slot("Paint").Color = color;
            Look.Block(centre, size);
        }
        solids.Add(new(centre, size));
        if (!hides) return;
        // From both of its long sides.
        covers.Add((new(centre, size), size.X > size.Z ? 0f : 90f));
        covers.Add((new(centre, size), size.X > size.Z ? 180f : 270f));
    }

    public void AddFloor(Color color, float x1, float z1, float x2, float z2, float up, string slot = "Concrete")
    {
        Look.Slot(slot).Color = color;
        Vector3 Corner(float x, float z) => new(x, up, z);
        var first = Look.Vertex(Corner(x1, z1), Vector3.UnitY, new(x1 / 2f, z1 / 2f));
        Look.Vertex(Corner(x1, z2), Vector3.UnitY, new(x1 / 2f, z2 / 2f));
        Look.Vertex(Corner(x2, z2), Vector3.UnitY, new(x2 / 2f, z2 / 2f));
        Look.Vertex(Corner(x2, z1), Vector3.UnitY, new(x2 / 2f, z1 / 2f));
        Look.Quad(first, first + 1, first + 2, first + 3);
        solids.Add(Bounds.FromMinMax(new(x1, up - 0.3f, z1), new(x2, up, z2)));
    }

    /// <summary>Seen from below only.</summary>
    public void AddCeiling(Color color, float x1, float z1, float x2, float z2, float up)
    {
        Look.Slot("Ceiling").Color = color;
        Look.Face(new(x1, up, z1), new(x2, up, z1), new(x2, up, z2), new(x1, up, z2));
    }

    public void AddLamp(float x, float z, float up, float length = 1.6f)
    {
        Look.Slot("Glow").Color = Color.White;
        Look.Box(new(x, up - 0.08f, z), new(length, 0.08f, 0.3f));
    }

    /// <summary>Bars from the floor to the ceiling, with room for a door.</summary>
    public void AddBars(float x1, float x2, float z, Doorway door)
    {
        foreach (var (from, to, low) in ((float, float, float)[])[(x1, door.Place.X - door.Width / 2f, 0f),
            (door.Place.X - door.Width / 2f, door.Place.X + door.Width / 2f, Doorway.Height), (door.Place.X + door.Width / 2f, x2, 0f)])
        {
            Look.Slot("Paint").Color = new(0.3f, 0.32f, 0.34f);
            for (var x = from + 0.08f; x < to; x += 0.16f) Look.Rod(new(x, Floor + low, z), new(x, Floor + WallHeight, z), 0.025f, 0.025f);
            Look.Box(new((from + to) / 2f, Floor + low + 0.05f, z), new(to - from, 0.06f, 0.06f));
            solids.Add(new(new((from + to) / 2f, Floor + (low + WallHeight) / 2f, z), new(to - from, WallHeight - low, 0.08f)));
        }
    }

    /// <summary>Steps towards +z.</summary>
    public void AddStairs(Color color, float x, float width, float from, float rise, int steps, float tread = 0.3f)
    {
        for (var i = 0; i < steps; i++)
            AddBox(color * (i % 2 == 0 ? 1f : 0.94f), new(x, 0f, from + (i + 0.5f) * tread), new(width, rise * (i + 1f) / steps, tread));
    }

    /// <summary>One mesh, its bodies, and places to hide.</summary>
    public void Finish(Transform root)
    {
        var (mesh, slots) = Look.Build(name);
        var rooms = new SceneObject(name, root);
        rooms.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.CastsShadow) = (mesh, [.. slots.Select(SceneryMaterials.For)], false));
        var bodies = new SceneObject("Bodies", root) { Layer = Layers.Ground };
        foreach (var solid in solids) bodies.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (solid.Centre, solid.Size));
        foreach (var (box, heading) in covers) AddCover(root, box, heading);
    }

    static void AddCover(Transform root, Bounds box, float heading)
    {
        const float depth = 0.3f;
        var isAlongX = heading % 180f == 0f;
        var (half, length) = isAlongX ? (box.Extents.Z, box.Size.X) : (box.Extents.X, box.Size.Z);
        var cover = new SceneObject("Cover", root);
        cover.Transform.LocalRotation = Rotations.FromEuler(0f, heading, 0f);
        // Its forward leads from who hides into the thing.
        cover.Transform.LocalPosition = box.Centre with { Y = box.Min.Y } - Vector3.Transform(Vector3.UnitZ,
            cover.Transform.LocalRotation) * (half - depth / 2f);
        ZarnCharacter.Cover.Add(cover, new(length, box.Size.Y, depth), new(0f, box.Size.Y / 2f, 0f));
    }
}
