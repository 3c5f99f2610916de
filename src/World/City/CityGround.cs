using System.Numerics;

namespace ZarnWorld;

/// <summary>What always stands, so that nobody ever falls through: land, sea and river, streets and bridges.</summary>
public sealed class CityGround : IScenery
{
    public static readonly CityGround Scenery = new();

    static readonly Bounds Area = new(new(0f, 0f, 100f), new(3328f, 0f, 2944f));

    static readonly Landscape Land = new()
    {
        Hilliness = 0f, Shape = CityLand.Ground, Precision = PrecisionAt, ColorAt = ColorAt, Mountains = 260f,
        MountainsAt = static (_, z) => Math.Clamp((z + 700f) / 500f, 0f, 1f), FarColor = new(0.27f, 0.34f, 0.22f),
    };

    CityGround() { }

    public string Name => "City";

    public void Build(Transform root)
    {
        new Terrain(Area, Land, []).Build().Transform.SetParent(root);
        StreetBuilder.Build(CityPlan.Streets, CityLand.Level, static place => CityLand.Ground(place.X, place.Y),
            new SceneObject("Streets", root).Transform);
        BlockFloors.Build(CityPlan.Get().Blocks, new SceneObject("Blocks", root).Transform);
        Landmarks.Build(new SceneObject("Landmarks", root).Transform);
        RiverBridges.Build(new SceneObject("Bridges", root).Transform);
        CitySkyline.Build(CityPlan.Get(), new SceneObject("Skyline", root).Transform);
        var jumps = new SceneObject("Jumps", root).Transform;
        foreach (var jump in CityJump.All)
        {
            JumpRamps.PlaceRamp(jumps, On(jump.Foot), jump.Heading);
            if (jump.HasSlope) JumpRamps.PlaceSlope(jumps, On(jump.At(jump.LandingAt)), jump.Heading);
        }
        var water = new SceneObject("Water", root).Transform;
        Water.Lay(water, new(new(0f, CityLand.Sea, -2350f), new(7000f, 0f, 3300f)), Water.Sea);
        Water.Lay(water, new(new(-400f, CityLand.Sea, 450f), new(260f, 0f, 2500f)), Water.Sea);
    }

    static Vector3 On(Vector2 place) => new(place.X, CityLand.Level(place), place.Y);

    /// <summary>Less than the land lies below what is paved, metres.</summary>
    const float InCity = 0.12f;

    static float PrecisionAt(float x, float z) => CityRing.Outside(new(x, z)) is var outside && outside < 30f ? InCity
        : Math.Clamp((outside - 30f) * 0.03f, InCity, 2f);

    static Color ColorAt(float x, float z)
    {
        var place = new Vector2(x, z);
        return CityMap.At(place) switch
        {
            District.Hill => GroundMaterials.Grass,
            District.Beach => new(0.8f, 0.72f, 0.55f),
            null when CityMap.OffShore(place) > -30f => new(0.86f, 0.76f, 0.57f),
            null => GroundMaterials.Grass,
            _ => new(0.56f, 0.55f, 0.52f),
        };
    }
}
