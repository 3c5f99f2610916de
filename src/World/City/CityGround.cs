using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The part of the city that is always loaded. Without the land, streets, and bridges, cars and people would fall through. The water, the
/// landmarks, and the skyline can be seen from far away.
/// </summary>
public sealed class CityGround : IScenery
{
    public static readonly CityGround Scenery = new();

    static readonly Bounds Area = new(new(0f, 0f, 100f), new(3328f, 0f, 2944f));

    static readonly Landscape Land = new()
    {
        Hilliness = 0f,
        Shape = CityLand.Ground,
        Precision = PrecisionAt,
        ColorAt = ColorAt,
        MountainHeight = 260f,
        MountainFactorAt = static (_, z) => Math.Clamp((z + 700f) / 500f, 0f, 1f),
        MountainColor = new(0.27f, 0.34f, 0.22f),
    };

    CityGround() { }

    public string Name => "City";

    public void Build(Transform root)
    {
        new Terrain(Area, Land, []).Build().Transform.SetParent(root);
        StreetBuilder.Build(
            CityPlan.Streets,
            CityLand.Level,
            static position => CityLand.Ground(position.X, position.Y),
            QuaySteps.IsOpen,
            new SceneObject("Streets", root).Transform
        );
        QuaySteps.Build(new SceneObject("Lower quays", root).Transform);
        BlockFloors.Build(CityPlan.Get().Blocks, new SceneObject("Blocks", root).Transform);
        Landmarks.Build(new SceneObject("Landmarks", root).Transform);
        HillTunnel.Build(new SceneObject("Tunnel", root).Transform);
        Underpass.Build(root);
        RingSides.Build(new SceneObject("Ring", root).Transform);
        RingSights.Build(new SceneObject("Sights of the ring", root).Transform);
        RingStretches.Build(new SceneObject("Stretches of the ring", root).Transform);
        RiverBridges.Build(new SceneObject("Bridges", root).Transform);
        CitySkyline.Build(CityPlan.Get(), new SceneObject("Skyline", root).Transform);
        var jumps = new SceneObject("Jumps", root).Transform;
        foreach (var jump in CityJump.All)
        {
            JumpRamps.PlaceRamp(jumps, CityLand.On(jump.Foot), jump.Heading);
            if (jump.HasSlope)
                JumpRamps.PlaceSlope(jumps, CityLand.On(jump.At(jump.LandingAt)), jump.Heading);
        }
        LayQuayRoad(jumps);
        var water = new SceneObject("Water", root).Transform;
        Water.Lay(water, new(new(0f, CityLand.Sea, -2350f), new(7000f, 0f, 3300f)), Water.Sea);
        Water.Lay(water, new(new(-400f, CityLand.Sea, 450f), new(260f, 0f, 2500f)), Water.Sea);
    }

    /// <summary>
    /// Adds the asphalt on the quays: from the street to the jump over the port's basin, and from the landing slope onward.
    /// </summary>
    static void LayQuayRoad(Transform parent)
    {
        const float half = 4.6f;
        const float above = 0.03f;
        const float textureLength = 3.5f;
        var builder = new MeshBuilder("Asphalt");
        var jump = CityJump.AcrossPort;
        Lay([.. CityRoute.ToPortJump.TakeWhile(position => Vector2.Dot(position - jump.Foot, jump.Direction) < -2f), jump.At(1f)]);
        var behind = jump.LandingAt + JumpRamps.SlopeLength;
        Lay([.. Enumerable.Range(0, 8).Select(i => jump.At(behind - 1f + 10f * i))]);
        var (mesh, slots) = builder.Build("Quay road");
        var road = new SceneObject(mesh.Name, parent);
        road.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(GroundMaterials.For)];
            r.IsStatic = true;
            r.CastsShadow = false;
        });
        road.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        road.SetGround(Ground.Asphalt);

        void Lay(Vector2[] points)
        {
            for (var i = 0; i < points.Length; i++)
            {
                var along = Vector2.Normalize(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
                var left = StreetNet.LeftOf(along) * half;
                var first = Corner(points[i] + left);
                Corner(points[i] - left);
                if (i > 0)
                    builder.Quad(first - 2, first, first + 1, first - 1);
            }
        }

        int Corner(Vector2 position) => builder.Vertex(CityLand.On(position, above), Vector3.UnitY, position / textureLength);
    }

    /// <summary>
    /// Precision of the land within the city, in meters. It must be finer than <see cref="CityLand.UnderStreets"/>. Otherwise, land would
    /// show through the streets.
    /// </summary>
    const float InCity = 0.12f;

    static float PrecisionAt(float x, float z) =>
        CityRing.Outside(new(x, z)) is var outside && outside < 30f ? InCity : Math.Clamp((outside - 30f) * 0.03f, InCity, 2f);

    static Color ColorAt(float x, float z)
    {
        var position = new Vector2(x, z);
        return CityMap.At(position) switch
        {
            District.Hill => GroundMaterials.Grass,
            District.Beach => new(0.8f, 0.72f, 0.55f),
            null when CityMap.OffShore(position) > -30f => new(0.86f, 0.76f, 0.57f),
            null => GroundMaterials.Grass,
            _ => new(0.56f, 0.55f, 0.52f),
        };
    }
}
