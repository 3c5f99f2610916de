using System.Numerics;

namespace ZarnWorld;

/// <summary>A lower quay below the old town's river street, with steps at both ends that are wide enough for a car.</summary>
public sealed class QuaySteps
{
    const float Width = 6.4f;
    const float Depth = 3f;

    /// <summary>Length of the landing between the street and the steps, in meters.</summary>
    const float Landing = 12f;

    /// <summary>Length of the steps, in meters.</summary>
    const float Steps = 15f;

    const int StepCount = 20;

    /// <summary>Southern end, in meters from the middle of the block.</summary>
    const float South = -52f;

    /// <summary>Northern end, in meters from the middle of the block. It keeps clear of the bridge.</summary>
    const float North = 46f;

    const float WallDepth = 8f;
    const float Curb = 0.35f;
    const float Texture = 2.5f;

    static readonly Color Stone = new(0.8f, 0.76f, 0.68f);
    static readonly Color Edge = new(0.9f, 0.88f, 0.82f);

    /// <summary>The quays of the city. They lie in rows where no lane meets the river street.</summary>
    public static IReadOnlyList<QuaySteps> All { get; } = [new(1), new(3)];

    /// <summary>Point on the outer edge of the sidewalk, halfway along the block.</summary>
    readonly Vector2 middle;

    /// <summary>Direction to the north, along the street.</summary>
    readonly Vector2 northward;

    QuaySteps(int row)
    {
        var (from, to) = (CityMap.Corner(CityMap.RiverColumn + 1, row), CityMap.Corner(CityMap.RiverColumn + 1, row + 1));
        northward = Vector2.Normalize(to - from);
        middle = (from + to) / 2f + StreetNet.LeftOf(northward) * StreetKind.Street.ToFronts;
    }

    float Heading => MathF.Atan2(northward.X, northward.Y) * 180f / MathF.PI;

    /// <summary>Returns a place on the quay, in meters toward the water and to the north.</summary>
    Vector2 At(float toWater, float north) => middle + StreetNet.LeftOf(northward) * toWater + northward * north;

    /// <summary>The quay's center line, from landing to landing.</summary>
    public (Vector2 From, Vector2 To) Line => (At(Width / 2f, South + 3f), At(Width / 2f, North - 3f));

    /// <summary>
    /// Profile of the floor from the southern landing to the northern one: distance along the quay and height above the street, in meters.
    /// </summary>
    static readonly (float Along, float Up)[] floor =
    [
        (South, StreetBuilder.CurbHeight),
        (South + Landing, StreetBuilder.CurbHeight),
        (South + Landing + Steps, -Depth),
        (North - Landing - Steps, -Depth),
        (North - Landing, StreetBuilder.CurbHeight),
        (North, StreetBuilder.CurbHeight),
    ];

    /// <summary>Whether the street's wall has a gap here.</summary>
    public static bool IsOpen(Vector2 position) => All.Any(quay => quay.IsAtLanding(position, 1.2f, -0.5f));

    /// <summary>Whether a place must stay free for cars that turn in.</summary>
    internal static bool KeepsFree(Vector2 position) => All.Any(quay => quay.IsAtLanding(position, 7f, 1.5f));

    bool IsAtLanding(Vector2 position, float across, float beyond)
    {
        var from = position - middle;
        if (MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(northward))) > across)
            return false;
        var north = Vector2.Dot(from, northward);
        return north > South - beyond && north < South + Landing + beyond || north > North - Landing - beyond && north < North + beyond;
    }

    /// <summary>Returns the walkable floor piece by piece, with clockwise corners.</summary>
    public IEnumerable<(Vector3 A, Vector3 B, Vector3 C, Vector3 D)> Floors()
    {
        for (var i = 0; i + 1 < floor.Length; i++)
        {
            var (a, b) = (floor[i], floor[i + 1]);
            yield return (On(Width - Curb, a), On(Width - Curb, b), On(-0.3f, b), On(-0.3f, a));
        }

        Vector3 On(float toWater, (float Along, float Up) at)
        {
            var position = At(toWater, at.Along);
            return new(position.X, CityLand.Quay + at.Up, position.Y);
        }
    }

    /// <summary>Adds boats at the wall, benches, and people.</summary>
    internal void Furnish(CityPlan plan)
    {
        for (var i = 0; i < 4; i++)
        {
            plan.Put(Harbor.Boats[i % 2], At(Width + 2.4f, -19f + i * 11f), Heading + i % 2 * 180f, 0.8f, CityLand.Sea - CityLand.Quay);
            plan.Put(i % 2 == 0 ? StreetFurniture.Bench : StreetFurniture.Planter, At(1.1f, -16f + i * 9f), Heading + 90f, up: -Depth);
        }
        plan.Put(Crowd.Groups[1], At(2.2f, 2f), Heading + 90f, up: -Depth);
    }

    public static void Build(Transform root)
    {
        var (seen, touched) = (new MeshBuilder("Concrete"), new MeshBuilder("Concrete"));
        for (var i = 0; i + 1 < floor.Length; i++)
        {
            Lay(touched, floor[i], floor[i + 1]);
            if (floor[i].Up == floor[i + 1].Up)
                Lay(seen, floor[i], floor[i + 1]);
            else
                LaySteps(seen, floor[i], floor[i + 1]);
        }
        foreach (var builder in (MeshBuilder[])[seen, touched])
            AddEnds(builder);
        var plain = SceneryModel.From("Quay from afar", touched);
        var model = SceneryModel.From("Quay", seen) with { Shape = plain.Mesh, DetailDistance = 130f, SimplifiedModel = plain };
        foreach (var quay in All)
        {
            var placed = model.Place(root, new(quay.middle.X, CityLand.Quay, quay.middle.Y), quay.Heading);
            placed.SetGround(Ground.Concrete);
        }
    }

    // The water lies at −x.

    /// <summary>Adds the floor, the curb along the water, and the wall below it.</summary>
    static void Lay(MeshBuilder builder, (float Along, float Up) from, (float Along, float Up) to)
    {
        const float inner = -Width + Curb;
        const float outer = -Width;
        builder.Color = Stone;
        Top(inner, 0f, 0f);
        builder.Color = Edge;
        Top(outer, inner, Curb);
        Upright(inner, 0f, Curb, isToWater: false);
        Upright(outer, -WallDepth, Curb, isToWater: true);

        void Top(float left, float right, float above) =>
            builder.Panel(
                new(left, from.Up + above, from.Along),
                new(left, to.Up + above, to.Along),
                new(right, to.Up + above, to.Along),
                new(right, from.Up + above, from.Along),
                Vector2.Zero,
                new Vector2(right - left, to.Along - from.Along) / Texture
            );

        void Upright(float x, float low, float high, bool isToWater)
        {
            Vector3 a = new(x, from.Up + low, from.Along);
            Vector3 b = new(x, from.Up + high, from.Along);
            Vector3 c = new(x, to.Up + high, to.Along);
            Vector3 d = new(x, to.Up + low, to.Along);
            var times = new Vector2(to.Along - from.Along, high - low) / Texture;
            if (isToWater)
                builder.Panel(d, c, b, a, Vector2.Zero, times);
            else
                builder.Panel(a, b, c, d, Vector2.Zero, times);
        }
    }

    static void LaySteps(MeshBuilder builder, (float Along, float Up) from, (float Along, float Up) to)
    {
        for (var i = 0; i < StepCount; i++)
        {
            var (near, far) = (
                float.Lerp(from.Along, to.Along, i / (float)StepCount),
                float.Lerp(from.Along, to.Along, (i + 1f) / StepCount)
            );
            var (before, after) = (float.Lerp(from.Up, to.Up, i / (float)StepCount), float.Lerp(from.Up, to.Up, (i + 1f) / StepCount));
            // The collider is a smooth ramp that touches only the edges of the steps, so each step is as low as the lowest part of the ramp
            // above it.
            var up = MathF.Min(before, after);
            Lay(builder, (near, up), (far, up));
            var (edge, rise) = before > after ? (near, before - after) : (far, after - before);
            builder.Color = Stone * 0.72f;
            Vector3 a = new(-Width, up, edge);
            Vector3 b = new(0f, up, edge);
            Vector3 high = new(0f, rise, 0f);
            if (before > after)
                builder.Face(b, b + high, a + high, a);
            else
                builder.Face(a, a + high, b + high, b);
        }
    }

    /// <summary>Adds walls at both ends, and posts where the street's wall ends.</summary>
    static void AddEnds(MeshBuilder builder)
    {
        builder.Color = Edge;
        foreach (var (along, inwards) in ((float, float)[])[(South, 1f), (North, -1f)])
        {
            builder.Block(new(-Width / 2f, (1f - WallDepth) / 2f, along + inwards * 0.2f), new(Width, 1f + WallDepth, 0.4f));
            foreach (var at in (float[])[0.2f, Landing - 0.2f])
                builder.Block(new(-0.25f, 0.55f, along + inwards * at), new(0.6f, 1.3f, 0.6f));
        }
        // A low wall keeps cars on the landing from falling into the water beside the first step.
        foreach (var (from, to) in ((float, float)[])[(South, South + Landing), (North - Landing, North)])
            builder.Block(new(-Width + 0.2f, 0.55f, (from + to) / 2f), new(0.4f, 0.9f, to - from));
    }
}
