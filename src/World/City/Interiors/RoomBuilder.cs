using System.Numerics;

namespace ZarnWorld;

/// <summary>Builds rooms of straight walls, in a building's own frame: what one sees, and what stops a body or a bullet.</summary>
sealed partial class RoomBuilder(string name)
{
    readonly List<Bounds> solids = [],
        walls = [];
    readonly List<(Vector3 Place, float Reach)> lamps = [];
    readonly List<(Bounds Box, float Heading)> covers = [];

    public MeshBuilder Look { get; } = new("Paint");

    /// <summary>The height of the floor that things stand on.</summary>
    public float Floor { get; set; }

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
        if (!hides)
            return;
        // From both of its long sides.
        covers.Add((new(centre, size), size.X > size.Z ? 0f : 90f));
        covers.Add((new(centre, size), size.X > size.Z ? 180f : 270f));
    }

    public void AddFloor(Color color, float x1, float z1, float x2, float z2, float up, string slot = "Concrete")
    {
        Look.Slot(slot).Color = color;
        Grid(new(x1, up, z2), new(x2 - x1, 0f, 0f), new(0f, 0f, z1 - z2), static at => new(at.X / 2f, at.Z / 2f));
        solids.Add(Bounds.FromMinMax(new(x1, up - 0.3f, z1), new(x2, up, z2)));
    }

    /// <summary>Seen from below only.</summary>
    public void AddCeiling(Color color, float x1, float z1, float x2, float z2, float up)
    {
        Look.Slot("Ceiling").Color = color;
        Grid(new(x1, up, z1), new(x2 - x1, 0f, 0f), new(0f, 0f, z2 - z1));
    }

    /// <summary>Seen from below only, as its ceiling is: it mustn't hang in the view of who looks down into the room.</summary>
    public void AddLamp(float x, float z, float up, float length = 1.6f)
    {
        const float halfWidth = 0.2f;
        Look.Slot("Glow").Color = Color.White;
        var (from, to, low) = (x - length / 2f, x + length / 2f, up - 0.1f);
        Look.Face(new(from, low, z - halfWidth), new(to, low, z - halfWidth), new(to, low, z + halfWidth), new(from, low, z + halfWidth));
        AddLight(new(x, up - 0.3f, z));
    }

    /// <summary>Something shines there; from high up, farther.</summary>
    public void AddLight(Vector3 place) => lamps.Add((place, MathF.Max(9f, 1.6f * place.Y)));

    /// <summary>Bars from the floor to the ceiling, with room for a door.</summary>
    public void AddBars(float x1, float x2, float z, Doorway door)
    {
        foreach (
            var (from, to, low) in ((float, float, float)[])
                [
                    (x1, door.Place.X - door.Width / 2f, 0f),
                    (door.Place.X - door.Width / 2f, door.Place.X + door.Width / 2f, Doorway.Height),
                    (door.Place.X + door.Width / 2f, x2, 0f),
                ]
        )
        {
            Look.Slot("Paint").Color = new(0.3f, 0.32f, 0.34f);
            for (var x = from + 0.08f; x < to; x += 0.16f)
                Look.Rod(new(x, Floor + low, z), new(x, Floor + WallHeight, z), 0.025f, 0.025f);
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
        if (lamps.Count > 0)
            new LampLight(lamps, walls).Shine(mesh);
        var rooms = new SceneObject(name, root);
        rooms.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.CastsShadow) = (mesh, [.. slots.Select(SceneryMaterials.For)], false)
        );
        var bodies = new SceneObject("Bodies", root) { Layer = Layers.Ground };
        foreach (var solid in solids)
            bodies.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (solid.Centre, solid.Size));
        foreach (var (box, heading) in covers)
            AddCover(root, box, heading);
    }

    static void AddCover(Transform root, Bounds box, float heading)
    {
        const float depth = 0.3f;
        var isAlongX = heading % 180f == 0f;
        var (half, length) = isAlongX ? (box.Extents.Z, box.Size.X) : (box.Extents.X, box.Size.Z);
        var cover = new SceneObject("Cover", root);
        cover.Transform.LocalRotation = Rotations.FromEuler(0f, heading, 0f);
        // Its forward leads from who hides into the thing.
        cover.Transform.LocalPosition =
            box.Centre with { Y = box.Min.Y } - Vector3.Transform(Vector3.UnitZ, cover.Transform.LocalRotation) * (half - depth / 2f);
        ZarnCharacter.Cover.Add(cover, new(length, box.Size.Y, depth), new(0f, box.Size.Y / 2f, 0f));
    }
}
