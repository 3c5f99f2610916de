using System.Numerics;

namespace ZarnWorld;

/// <summary>Covers land with plants: woods where the noise says so, single trees and bushes elsewhere, nothing on roads.</summary>
public static class Scatter
{
    /// <summary>Side of the square in which at most one plant stands, and from a road's edge to the first trunk; metres.</summary>
    const float Spacing = 9f,
        Clearance = 13.5f;

    /// <summary>Further away than this from a road and from places that are kept free, metres, several trees stand as one.</summary>
    const float SingleTo = 95f;

    /// <summary>Share of places with a plant from which on the land looks like a wood.</summary>
    const float DenseFrom = 0.2f;

    /// <summary>A wood's half width, metres.</summary>
    const float WoodReach = 9f;

    /// <param name="density">1 is a wooded land with clearings.</param>
    /// <param name="keepsFree">Places for other things.</param>
    public static SceneObject Plant(Terrain terrain, Bounds area, float density, int seed = 1, IReadOnlyList<Bounds>? keepsFree = null)
    {
        var random = new Random(seed);
        var plants = new SceneObject("Plants");
        var step = 0;
        for (var x = area.Min.X; x < area.Max.X - Spacing; x += Spacing)
        for (var z = area.Min.Z; z < area.Max.Z - Spacing; z += Spacing)
        {
            var at = new Vector3(x + random.NextSingle() * Spacing, 0f, z + random.NextSingle() * Spacing);
            var (luck, pick, size, heading) = (
                random.NextSingle(),
                random.Next(4),
                0.75f + random.NextSingle() * 0.55f,
                random.NextSingle() * 360f
            );
            var fromRoad = terrain.DistanceToRoad(at.X, at.Z);
            var wood = density * WoodAt(at);
            if (fromRoad < Clearance || luck > wood || terrain.IsUnderBridge(at.X, at.Z) || AwayFrom(keepsFree, at) <= 0f)
                continue;
            at.Y = terrain.HeightAt(at.X, at.Z);
            var isConiferous = Noise.At(at.X / 90f, at.Z / 90f, seed: 61) + (pick - 1.5f) * 0.12f > 0.1f;
            if (luck >= 0.03f && wood > DenseFrom && MathF.Min(fromRoad, AwayFrom(keepsFree, at)) > SingleTo)
            {
                // Each stands for its neighbours too.
                if (step++ % 3 != 0)
                    continue;
                at.Y = LowestAround(terrain, at);
                Place(isConiferous ? Trees.ConiferWoods : Trees.BroadleafWoods);
                continue;
            }
            Place(
                luck < 0.008f ? Undergrowth.Rocks
                : terrain.SnowAt(at) > 0.4f ? Trees.SnowyConifers
                : luck < 0.03f ? Undergrowth.Bushes
                : isConiferous ? Trees.Conifers
                : Trees.Broadleaves
            );

            void Place(SceneryModel[] kind) => kind[pick % kind.Length].Place(plants.Transform, at, heading, size);
        }
        return plants;
    }

    /// <summary>Share of places with a plant: few in the open, most in a wood, with a short way between.</summary>
    static float WoodAt(Vector3 at) => Math.Clamp((Noise.Layers(at.X / 150f, at.Z / 150f, 3, seed: 60) - 0.02f) * 5f, 0.035f, 0.72f);

    /// <summary>So that a wide picture floats at neither end.</summary>
    static float LowestAround(Terrain terrain, Vector3 at)
    {
        var lowest = terrain.HeightAt(at.X, at.Z);
        foreach (var (x, z) in ((float, float)[])[(-WoodReach, 0f), (WoodReach, 0f), (0f, -WoodReach), (0f, WoodReach)])
            lowest = MathF.Min(lowest, terrain.HeightAt(at.X + x, at.Z + z));
        return lowest;
    }

    /// <summary>Metres to the nearest of the places; negative within one.</summary>
    static float AwayFrom(IReadOnlyList<Bounds>? places, Vector3 at)
    {
        var nearest = float.PositiveInfinity;
        foreach (var place in places ?? [])
            nearest = MathF.Min(
                nearest,
                MathF.Max(MathF.Abs(at.X - place.Centre.X) - place.Extents.X, MathF.Abs(at.Z - place.Centre.Z) - place.Extents.Z)
            );
        return nearest;
    }
}
