using System.Numerics;
using Rigwork.AI;

namespace ZarnWorld;

/// <summary>
/// Freight trains behind the works. They run on a brick viaduct from one shed to another, and return underground, out of sight.
/// </summary>
public static class GoodsLine
{
    /// <summary>Row of blocks at which the viaduct begins.</summary>
    const float FirstRow = 9.45f;

    /// <summary>Row of blocks at which the viaduct ends.</summary>
    const float LastRow = 13.5f;

    /// <summary>Distance between the viaduct and the street beside it, in meters.</summary>
    const float FromStreet = 48f;

    const float Height = CityLand.Quay + 3.8f;
    const float Underground = CityLand.Quay - 14f;

    /// <summary>Distance between two wagons, and between two points of the path, in meters.</summary>
    const float WagonDistance = 12.6f;

    const float ShedLength = 42f;
    const float HalfWidth = 2.6f;
    const float MetersPerSecond = 11f;
    const int Trains = 2;
    const int Wagons = 9;
    const int PiecesInOne = 8;

    static readonly Color Brick = new(0.6f, 0.37f, 0.29f);
    static readonly Color Stone = new(0.7f, 0.67f, 0.61f);
    static readonly Color Gravel = new(0.42f, 0.4f, 0.38f);
    static readonly Color Steel = new(0.5f, 0.5f, 0.52f);
    static readonly Color Dark = new(0.07f, 0.07f, 0.08f);
    static readonly Color Slate = new(0.3f, 0.31f, 0.33f);
    static readonly Color[] Paints = [new(0.46f, 0.2f, 0.14f), new(0.24f, 0.36f, 0.32f), new(0.62f, 0.6f, 0.56f), new(0.2f, 0.32f, 0.46f)];

    public static void Build(Transform root)
    {
        var rails = Rails();
        for (var first = 0; first + 1 < rails.Length; first += PiecesInOne)
            AddViaduct(root, rails[first..Math.Min(first + PiecesInOne + 1, rails.Length)]);
        AddShed(root, rails[0], rails[1]);
        AddShed(root, rails[^1], rails[^2]);
    }

    /// <summary>Keeps other buildings away from the viaduct.</summary>
    internal static void Reserve(CityPlan plan)
    {
        const float beside = 3f;
        var rails = Rails();
        for (var i = 0; i + 1 < rails.Length; i++)
        {
            var (middle, along) = ((rails[i] + rails[i + 1]) / 2f, rails[i + 1] - rails[i]);
            plan.Reserve(
                new(default, new(2f * (HalfWidth + beside), 1f, WagonDistance - 2.4f)),
                new(middle.X, middle.Z),
                MathF.Atan2(along.X, along.Z) * 180f / MathF.PI
            );
        }
    }

    /// <summary>Returns points along the viaduct, from the southern shed to the northern one.</summary>
    static Vector3[] Rails()
    {
        const int steps = 200;
        return EvenlySpaced([
            .. Enumerable
                .Range(0, steps + 1)
                .Select(static i =>
                {
                    var position = CityMap.Corner(0f, float.Lerp(FirstRow, LastRow, i / (float)steps));
                    return new Vector3(position.X - FromStreet, Height, position.Y);
                }),
        ]);
    }

    /// <summary>Returns points along the line that are as far apart as wagons.</summary>
    static Vector3[] EvenlySpaced(IReadOnlyList<Vector3> line)
    {
        List<Vector3> spaced = [line[0]];
        foreach (var point in line)
            while (Vector3.Distance(spaced[^1], point) >= WagonDistance)
                spaced.Add(spaced[^1] + Vector3.Normalize(point - spaced[^1]) * WagonDistance);
        return [.. spaced];
    }

    static void AddViaduct(Transform root, Vector3[] rails)
    {
        var (near, far, origin) = (new MeshBuilder("Bricks"), new MeshBuilder("Paint"), rails[0]);
        for (var i = 0; i + 1 < rails.Length; i++)
        {
            var along = rails[i + 1] - rails[i];
            near.Place = far.Place =
                Matrix4x4.CreateRotationY(MathF.Atan2(along.X, along.Z))
                * Matrix4x4.CreateTranslation((rails[i] + rails[i + 1]) / 2f - origin);
            AddSpan(near);
            far.Color = Brick * 0.8f;
            far.Block(new(0f, (CityLand.Quay - Height) / 2f - 0.6f, 0f), new(2f * HalfWidth, Height - CityLand.Quay + 0.8f, WagonDistance));
        }
        near.Place = far.Place = Matrix4x4.Identity;
        var model = SceneryModel.From("Viaduct", near);
        (model with { Shape = model.Mesh, DetailDistance = 240f, SimplifiedModel = SceneryModel.From("Viaduct from afar", far) }).Place(
            root,
            origin
        );
    }

    /// <summary>Adds a piece of the brick wall, and the rails above it.</summary>
    static void AddSpan(MeshBuilder builder)
    {
        const float bottom = CityLand.Quay - Height - 1f;
        const float top = -0.3f;
        const float half = WagonDistance / 2f + 0.05f;
        builder.Slot("Bricks").Color = Brick;
        builder.Walls(new(-HalfWidth, bottom, -half), new(HalfWidth, top, half), new(2f, 1.6f, 4f));
        builder.Slot("Paint");
        foreach (var side in (float[])[-1f, 1f])
        {
            builder.Color = Stone;
            builder.Box(new(side * (HalfWidth + 0.04f), top, 0f), new(0.4f, 0.5f, 2f * half));
            builder.Color = Steel;
            builder.Box(new(side * 0.75f, top + 0.2f, 0f), new(0.09f, 0.16f, 2f * half));
        }
        builder.Color = Gravel;
        builder.Face(new(-HalfWidth, top, -half), new(-HalfWidth, top, half), new(HalfWidth, top, half), new(HalfWidth, top, -half));
    }

    /// <summary>Adds a shed over the end of the line. Its entrance faces the next point.</summary>
    static void AddShed(Transform root, Vector3 end, Vector3 next)
    {
        const float half = 5f;
        const float high = 8.6f;
        const float bottom = CityLand.Quay - Height - 1f;
        const float behind = 8f;
        const float front = ShedLength - behind;
        const float mouth = 2.9f;
        const float door = 5f;
        var builder = new MeshBuilder("Bricks") { Color = Brick };
        builder.Walls(new(-half, bottom, -behind), new(half, high, front), new(3f, 4f, 12f));
        builder.Slot("Paint").Color = Slate;
        builder.TaperedBox(
            new(0f, high + 1.4f, front / 2f - behind / 2f),
            new(2f * half + 0.8f, 2.8f, ShedLength + 0.8f),
            new(0.05f, 0.98f)
        );
        // Trains disappear behind a dark face.
        builder.Color = Dark;
        builder.Face(
            new(mouth, -0.3f, front + 0.05f),
            new(mouth, door, front + 0.05f),
            new(-mouth, door, front + 0.05f),
            new(-mouth, -0.3f, front + 0.05f)
        );
        builder.Color = Stone;
        foreach (var side in (float[])[-1f, 1f])
            builder.Box(new(side * (mouth + 0.3f), door / 2f, front + 0.3f), new(0.6f, door + 0.6f, 0.8f));
        builder.Box(new(0f, door + 0.3f, front + 0.3f), new(2f * mouth + 1.2f, 0.6f, 0.8f));
        builder.Slot("Windows").Color = Color.White;
        foreach (var side in (float[])[-1f, 1f])
            for (var i = 0; i < 5; i++)
                builder.Box(new(side * half, 3.6f, -2f + i * 7f), new(0.12f, 3f, 2.2f));
        var (middle, direction) = ((high + bottom) / 2f, next - end);
        SceneryModel
            .From("Goods shed", builder, new(new(0f, middle, (front - behind) / 2f), new(2f * half, high - bottom, ShedLength)))
            .Place(root, end, MathF.Atan2(direction.X, direction.Z) * 180f / MathF.PI);
    }

    /// <summary>Starts two trains, which never meet.</summary>
    public static void Run(Transform root)
    {
        var rails = Rails();
        // A closed loop: the last point lies at most one wagon's length before the first.
        Vector3[] points = [.. rails, .. EvenlySpaced([rails[^1], Below(rails[^1]), Below(rails[0]), rails[0]]).Skip(1)];
        var path = new SceneObject("Goods line", root);
        path.SetActive(false);
        var line = path.AddComponent<VehicleAIPath>(p =>
            p.SetCurves(
                [
                    .. points.Select(
                        (point, i) =>
                        {
                            var next = points[(i + 1) % points.Length];
                            return new BezierCurve(point, Vector3.Lerp(point, next, 1f / 3f), Vector3.Lerp(point, next, 2f / 3f), next);
                        }
                    ),
                ],
                isLooped: true
            )
        );
        SceneryModel[] wagons = [.. Enumerable.Range(0, 3).Select(MakeWagon)];
        var engine = MakeEngine();
        for (var train = 0; train < Trains; train++)
        for (var i = 0; i < Wagons; i++)
        {
            // The first wagon in the direction of travel is the engine.
            var model = i == Wagons - 1 ? engine : wagons[i * 5 % 3];
            var wagon = new SceneObject(model.Name, root);
            wagon.AddComponent<MeshRenderer>(r =>
            {
                r.Mesh = model.Mesh;
                r.SharedMaterials = model.Materials;
                r.DetailOf = wagon.Transform;
                r.MaxDistance = 650f;
            });
            var index = train * points.Length / Trains + i;
            wagon.Transform.Position = points[index];
            wagon.AddComponent<PathFollower>(f => (f.AIPath, f.speed, f.startOffset) = (line, MetersPerSecond, index));
            if (model == engine)
                CitySounds.AddTrain(wagon.Transform);
        }

        static Vector3 Below(Vector3 index) => index with { Y = Underground };
    }

    static void AddFrame(MeshBuilder builder, float length)
    {
        builder.Color = Dark * 2f;
        builder.Box(new(0f, 0.75f, 0f), new(2.5f, 0.3f, length));
        foreach (var z in (float[])[-length / 2f + 2f, length / 2f - 2f])
            builder.Box(new(0f, 0.35f, z), new(1.7f, 0.7f, 2.4f));
    }

    static SceneryModel MakeWagon(int variant)
    {
        const float length = WagonDistance - 0.9f;
        var builder = new MeshBuilder("Paint");
        AddFrame(builder, length);
        builder.Color = Paints[variant];
        if (variant == 0)
        {
            builder.Block(new(0f, 2.3f, 0f), new(2.8f, 2.9f, length - 0.3f));
            builder.Color = Paints[0] * 0.7f;
            foreach (var x in (float[])[-1.42f, 1.42f])
                builder.Box(new(x, 2.2f, 0f), new(0.06f, 2.4f, 2.6f));
        }
        else if (variant == 1)
        {
            builder.Box(new(0f, 1.7f, 0f), new(2.8f, 1.7f, length - 0.3f));
            builder.Color = Dark * 2.4f;
            builder.TaperedBox(new(0f, 2.85f, 0f), new(2.5f, 0.6f, length - 0.6f), new(0.4f, 0.8f));
        }
        else
        {
            Vector2[] tank =
            [
                new(-length / 2f + 0.4f, 0f),
                new(-length / 2f + 0.4f, 1.1f),
                new(-length / 2f + 0.8f, 1.35f),
                new(length / 2f - 0.8f, 1.35f),
                new(length / 2f - 0.4f, 1.1f),
                new(length / 2f - 0.4f, 0f),
            ];
            builder.Place = Matrix4x4.CreateRotationY(MathF.PI / 2f) * Matrix4x4.CreateTranslation(0f, 2.25f, 0f);
            builder.Lathe(tank, 8);
            builder.Place = Matrix4x4.Identity;
            builder.Box(new(0f, 3.7f, 0f), new(0.8f, 0.4f, 0.8f));
        }
        return SceneryModel.From("Wagon", builder);
    }

    static SceneryModel MakeEngine()
    {
        const float length = WagonDistance - 0.8f;
        var builder = new MeshBuilder("Paint");
        AddFrame(builder, length);
        builder.Color = new(0.78f, 0.3f, 0.12f);
        builder.Block(new(0f, 1.9f, 1.6f), new(2f, 2.1f, length - 4f));
        builder.Block(new(0f, 2.4f, -3.4f), new(2.8f, 3f, 3.4f));
        builder.Color = new(0.95f, 0.92f, 0.82f);
        builder.Box(new(0f, 1.5f, 1.6f), new(2.06f, 0.3f, length - 3.9f));
        builder.Slot("Windows").Color = Color.White;
        builder.Walls(new(-1.43f, 2.7f, -4.9f), new(1.43f, 3.5f, -1.9f));
        builder.Slot("Lamp").Color = Color.White;
        foreach (var x in (float[])[-0.7f, 0.7f])
            builder.Box(new(x, 1.3f, length / 2f - 0.35f), new(0.3f, 0.3f, 0.12f));
        return SceneryModel.From("Goods engine", builder);
    }
}
