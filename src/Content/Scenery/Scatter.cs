using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Covers land with plants: woods where the noise says so, single trees and bushes elsewhere, nothing on roads.</summary>
static class Scatter
{
    /// <summary>Side of the square in which at most one plant stands, and from a road's edge to the first trunk; metres.</summary>
    const float Spacing = 9f, Clearance = 13.5f;
    /// <summary>Who drives on the road sees trees further away than this, metres, only in their simple form, and still further only as a background.</summary>
    const float DetailedTo = 42f, SolidTo = 88f;
    /// <summary>Far woods look as dense with fewer trees.</summary>
    const float BackgroundShare = 0.75f;

    /// <param name="density">1 is a wooded land with clearings.</param>
    /// <param name="keepsFree">Places for other things.</param>
    public static SceneObject Plant(Terrain terrain, Bounds area, float density, int seed = 1, IReadOnlyList<Bounds>? keepsFree = null)
    {
        var random = new Random(seed);
        var plants = new SceneObject("Plants");
        for (var x = area.Min.X; x < area.Max.X - Spacing; x += Spacing)
            for (var z = area.Min.Z; z < area.Max.Z - Spacing; z += Spacing)
            {
                var at = new Vector3(x + random.NextSingle() * Spacing, 0f, z + random.NextSingle() * Spacing);
                var (luck, pick, size, heading) = (random.NextSingle(), random.Next(4), 0.75f + random.NextSingle() * 0.55f, random.NextSingle() * 360f);
                var fromRoad = terrain.DistanceToRoad(at.X, at.Z);
                if (fromRoad < Clearance || luck > density * WoodAt(at) * (fromRoad > SolidTo ? BackgroundShare : 1f) || terrain.IsUnderBridge(at.X, at.Z) || keepsFree is not null && IsKept(keepsFree, at)) continue;
                at.Y = terrain.HeightAt(at.X, at.Z);
                var kind = luck < 0.008f ? Undergrowth.Rocks : luck < 0.03f ? Undergrowth.Bushes : Noise.At(at.X / 90f, at.Z / 90f, seed: 61) + (pick - 1.5f) * 0.12f > 0.1f ? Trees.Conifers : Trees.Broadleaves;
                var model = kind[pick];
                if (fromRoad > SolidTo) model = model.InBackground ?? model.FromAfar ?? model;
                else if (fromRoad > DetailedTo) model = model.FromAfar ?? model;
                model.Place(plants.Transform, at, heading, size);
            }
        return plants;
    }

    /// <summary>Share of places with a plant: few in the open, most in a wood, with a short way between.</summary>
    static float WoodAt(Vector3 at) => Math.Clamp((Noise.Layers(at.X / 150f, at.Z / 150f, 3, seed: 60) - 0.02f) * 5f, 0.035f, 0.72f);

    static bool IsKept(IReadOnlyList<Bounds> places, Vector3 at)
    {
        foreach (var place in places)
            if (MathF.Abs(at.X - place.Centre.X) < place.Extents.X && MathF.Abs(at.Z - place.Centre.Z) < place.Extents.Z) return true;
        return false;
    }
}
