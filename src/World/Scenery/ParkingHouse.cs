using System.Numerics;
using Rigwork.Core;

namespace ZarnWorld;

/// <summary>
/// A car park on three floors, of which the highest is the roof. A ramp on the right leads from the ground to the first
/// floor, one on the left from there to the roof; both floors have places between their ends.
/// </summary>
public static class ParkingHouse
{
    /// <summary>From floor to floor, metres.</summary>
    public const float Storey = 3.9f;

    /// <summary>Half a floor's width is one lane with places on both sides.</summary>
    const float HalfWidth = 17f,
        HalfLength = 30f,
        RampWidth = 6.6f,
        RampFrom = -16f,
        RampTo = 16f;
    const float SlabThickness = 0.3f,
        ParapetHeight = 1.05f,
        ParapetWidth = 0.2f,
        PillarWidth = 0.45f;

    /// <summary>Metres at a ramp's ends where it bends into the floors: no sill scrapes there.</summary>
    const float RampEase = 7f;

    /// <summary>Degrees, in the middle of a ramp.</summary>
    public static float RampSlope => MathF.Atan(Storey / (RampTo - RampFrom - RampEase)) * 180f / MathF.PI;

    static readonly Color Grey = new(0.66f, 0.65f, 0.63f),
        Light = new(0.82f, 0.81f, 0.78f),
        Orange = new(0.9f, 0.42f, 0.12f);

    /// <summary>Lanes with places to park on a floor, 0 for the ground.</summary>
    public static IEnumerable<Bounds> Lanes(int floor) =>
        ((float[])[-HalfWidth / 2f, HalfWidth / 2f]).Select(x => new Bounds(new(x, HeightOf(floor), 0f), new(HalfWidth, 0f, 2f * RampTo)));

    /// <param name="pillars">Beside the usual ones on the ground.</param>
    public static void Build(Transform parent, params ReadOnlySpan<Vector3> pillars)
    {
        for (var floor = 0; floor <= 2; floor++)
        {
            foreach (var lane in Lanes(floor))
                Yard.Lay(parent, lane, SurfaceOf(floor), hasBays: true);
            foreach (var end in (float[])[-1f, 1f])
                Yard.Lay(
                    parent,
                    new(new(0f, HeightOf(floor), end * (HalfLength + RampTo) / 2f), new(2f * HalfWidth, 0f, HalfLength - RampTo)),
                    SurfaceOf(floor)
                );
            if (floor > 0)
                Slab(parent, floor);
        }
        // Outside, before and behind the ramps.
        Landing(parent, 1f, 0, -1f);
        Landing(parent, 1f, 1, 1f);
        Landing(parent, -1f, 1, 1f);
        Landing(parent, -1f, 2, -1f);
        Ramp(parent, 1f, 0, rises: 1f);
        Ramp(parent, -1f, 1, rises: -1f);
        Parapets(parent);
        Pillars(parent, pillars);
        Echoes
            .Add(parent, new(0f, Storey, 0f), new(2f * HalfWidth, 2f * Storey - SlabThickness, 2f * HalfLength))
            .AddComponent<VehicleWeatherZone>(); // Cars switch their lamps on.
    }

    static Ground SurfaceOf(int floor) => floor == 1 ? Ground.Concrete : Ground.Asphalt;

    static float HeightOf(int floor) => floor * Storey;

    static float MiddleOfRamp(float side) => side * (HalfWidth + RampWidth / 2f);

    static void Slab(Transform parent, int floor)
    {
        var middle = new Vector3(0f, HeightOf(floor) - SlabThickness / 2f, 0f);
        Solid(parent, "Slab", Grey, (middle, new(2f * HalfWidth, SlabThickness, 2f * HalfLength)));
    }

    /// <summary>Flat ground between a ramp's end and the floor.</summary>
    static void Landing(Transform parent, float side, int floor, float end)
    {
        var (length, up) = (HalfLength - RampTo, HeightOf(floor));
        var middle = new Vector3(MiddleOfRamp(side), up, end * (RampTo + length / 2f));
        Yard.Lay(parent, new(middle, new(RampWidth, 0f, length)), Ground.Concrete);
        if (floor > 0)
            Solid(parent, "Landing", Grey, (middle - Vector3.UnitY * SlabThickness / 2f, new(RampWidth, SlabThickness, length)));
    }

    /// <param name="rises">1 towards +z, -1 towards −z.</param>
    static void Ramp(Transform parent, float side, int from, float rises)
    {
        const int steps = 32;
        const float above = 0.05f;
        var builder = new MeshBuilder(nameof(Ground.Concrete)) { Color = Color.White * 0.9f };
        var (left, right) = (MiddleOfRamp(side) - RampWidth / 2f, MiddleOfRamp(side) + RampWidth / 2f);
        for (var i = 0; i < steps; i++)
        {
            var (a, b) = (At(i), At(i + 1));
            builder.Color = Color.White * (i % 4 == 0 ? 0.82f : 0.92f);
            var (near, far) = rises > 0f ? (a, b) : (b, a);
            builder.Panel(
                new(left, near.Up, near.Z),
                new(left, far.Up, far.Z),
                new(right, far.Up, far.Z),
                new(right, near.Up, near.Z),
                Vector2.Zero,
                new(2f, 0.3f)
            );
            var under = Vector3.UnitY * SlabThickness;
            builder.Face(
                new Vector3(right, near.Up, near.Z) - under,
                new Vector3(right, far.Up, far.Z) - under,
                new Vector3(left, far.Up, far.Z) - under,
                new Vector3(left, near.Up, near.Z) - under
            );
        }
        var (mesh, slots) = builder.Build("Ramp");
        var ramp = new SceneObject("Ramp", parent);
        ramp.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.IsStatic) = (mesh, [.. slots.Select(GroundMaterials.For)], true)
        );
        ramp.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        ramp.SetGround(Ground.Concrete);

        // Walls that rise with it, on the outside as on the inside.
        var walls = new MeshBuilder("Paint");
        foreach (var x in (float[])[left + ParapetWidth / 2f, right - ParapetWidth / 2f])
            for (var i = 0; i < steps; i += 4)
                RoadBuilder.Bar(
                    walls,
                    new(x, At(i).Up, At(i).Z),
                    new(x, At(i + 4).Up, At(i + 4).Z),
                    ParapetHeight / 2f,
                    ParapetHeight,
                    ParapetWidth
                );
        var (wallMesh, wallSlots) = walls.Build("Ramp wall");
        var wall = new SceneObject("Ramp wall", parent);
        wall.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.IsStatic) = (wallMesh, [.. wallSlots.Select(SceneryMaterials.For)], true)
        );
        wall.AddComponent<MeshCollider>(c => c.Mesh = wallMesh);

        (float Z, float Up) At(int step)
        {
            var along = (RampTo - RampFrom) * step / steps;
            var z = rises > 0f ? RampFrom + along : RampTo - along;
            return (z, HeightOf(from) + Rise(along) + above);
        }
    }

    /// <summary>Metres up, so many along a ramp: it begins and ends level.</summary>
    static float Rise(float along)
    {
        const float length = RampTo - RampFrom,
            steepest = Storey / (length - RampEase);
        var end = length - along;
        return along < RampEase ? steepest * along * along / (2f * RampEase)
            : end < RampEase ? Storey - steepest * end * end / (2f * RampEase)
            : steepest * (along - RampEase / 2f);
    }

    /// <summary>Along all edges over which a car could fall.</summary>
    static void Parapets(Transform parent)
    {
        const float outside = HalfWidth + RampWidth;
        for (var floor = 1; floor <= 2; floor++)
        {
            var up = HeightOf(floor) + ParapetHeight / 2f;
            // The floor is open towards its landings only: on the first both lie ahead, on the roof one lies behind.
            var (right, left) = (floor == 1, true);
            var behind = floor == 2;
            foreach (var end in (float[])[-1f, 1f])
            {
                var (isRightOpen, isLeftOpen) = (right && end > 0f, left && (behind ? end < 0f : end > 0f));
                Edge(isLeftOpen ? -outside : -HalfWidth, isRightOpen ? outside : HalfWidth, end * HalfLength);
                foreach (var (side, isOpen) in ((float, bool)[])[(1f, isRightOpen), (-1f, isLeftOpen)])
                    Side(side * (isOpen ? outside : HalfWidth), end * RampTo, end * HalfLength);
            }
            foreach (var side in (float[])[-1f, 1f])
                Side(side * HalfWidth, RampFrom, RampTo);

            void Edge(float from, float to, float z) =>
                Solid(parent, "Parapet", Light, (new((from + to) / 2f, up, z), new(to - from, ParapetHeight, ParapetWidth)));
            void Side(float x, float from, float to) =>
                Solid(parent, "Parapet", Light, (new(x, up, (from + to) / 2f), new(ParapetWidth, ParapetHeight, MathF.Abs(to - from))));
        }
        // An orange band tells from afar what this is.
        foreach (var end in (float[])[-1f, 1f])
            Solid(parent, "Band", Orange, (new(0f, Storey * 2f - 0.45f, end * (HalfLength + 0.06f)), new(2f * HalfWidth, 0.5f, 0.08f)));
    }

    static void Pillars(Transform parent, ReadOnlySpan<Vector3> more)
    {
        const float between = 8.1f;
        for (var floor = 0; floor < 2; floor++)
        {
            List<(Vector3, Vector3)> pillars = [];
            for (var z = -HalfLength + 1.2f; z < HalfLength; z += between)
                foreach (var x in (float[])[-HalfWidth + 0.3f, 0f, HalfWidth - 0.3f])
                    Add(new(x, 0f, z));
            if (floor == 0)
                foreach (var foot in more)
                    Add(foot);
            Solid(parent, "Pillars", Light, [.. pillars]);
            Lamps(parent, floor);

            void Add(Vector3 foot) =>
                pillars.Add(
                    (
                        foot with
                        {
                            Y = HeightOf(floor) + (Storey - SlabThickness) / 2f,
                        },
                        new(PillarWidth, Storey - SlabThickness, PillarWidth)
                    )
                );
        }
    }

    static void Lamps(Transform parent, int floor)
    {
        var builder = new MeshBuilder("Glow") { Color = Color.White };
        foreach (var x in (float[])[-HalfWidth / 2f, HalfWidth / 2f])
            for (var z = -26f; z < HalfLength; z += 6.5f)
                builder.Box(new(x, HeightOf(floor + 1) - SlabThickness - 0.05f, z), new(0.22f, 0.09f, 1.6f));
        (SceneryModel.From("Lamps", builder) with { SeenTo = 260f }).Place(parent, Vector3.Zero);
    }

    /// <summary>Boxes by middle and size, of one colour, that cars can't pass.</summary>
    static void Solid(Transform parent, string name, Color color, params ReadOnlySpan<(Vector3 Middle, Vector3 Size)> boxes)
    {
        var builder = new MeshBuilder("Concrete") { Color = color };
        foreach (var (middle, size) in boxes)
            builder.Box(middle, size);
        var solid = SceneryModel.From(name, builder).Place(parent, Vector3.Zero);
        foreach (var (middle, size) in boxes)
            solid.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (middle, size));
    }
}
