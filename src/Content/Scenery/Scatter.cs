using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Covers land with plants: woods where the noise says so, single trees and bushes elsewhere, nothing on roads.</summary>
static class Scatter
{
    /// <summary>From a road's edge to the first trunk, and to the first blade of grass; metres.</summary>
    const float TreeClearance = 16f, GrassClearance = 4.5f;

    /// <param name="density">1 is a wooded land with clearings.</param>
    public static SceneObject Plant(Terrain terrain, Bounds area, float density, int seed = 1)
    {
        const float step = 13f;
        var random = new Random(seed);
        var plants = new SceneObject("Plants");
        for (var x = area.Min.X; x < area.Max.X; x += step)
            for (var z = area.Min.Z; z < area.Max.Z; z += step)
            {
                var at = new Vector3(x + random.NextSingle() * step, 0f, z + random.NextSingle() * step);
                var wood = Noise.Layers(at.X / 130f, at.Z / 130f, 3, seed: 60);
                var (luck, pick, size, heading) = (random.NextSingle(), random.Next(4), 0.75f + random.NextSingle() * 0.55f, random.NextSingle() * 360f);
                var fromRoad = terrain.DistanceToRoad(at.X, at.Z);
                if (fromRoad < TreeClearance || luck > density * Math.Clamp(0.12f + wood * 1.6f, 0.05f, 0.85f)) continue;
                at.Y = terrain.HeightAt(at.X, at.Z);
                var kind = luck < 0.03f ? Plants.Rocks : luck < 0.1f ? Plants.Bushes : Noise.At(at.X / 90f, at.Z / 90f, seed: 61) > 0.1f ? Plants.Pines : Plants.Broadleaves;
                kind[pick].Place(plants.Transform, at, heading, size);
            }
        return plants;
    }

    /// <summary>Tufts along the verges, where a driver sees them.</summary>
    public static SceneObject Grass(Terrain terrain, RoadLine line, int seed = 2)
    {
        var random = new Random(seed);
        var grass = new SceneObject("Grass");
        foreach (var sample in line.Samples)
            foreach (var sign in (float[])[-1f, 1f])
            {
                var side = sign > 0f ? sample.Design.RightSide : sample.Design.LeftSide;
                if (side != Ground.Grass || sample.Design.Cover != RoadCover.None || random.NextSingle() > 0.55f) continue;
                var beside = sample.Width / 2f + GrassClearance + random.NextSingle() * 9f;
                var place = sample.At(sign * beside) + sample.Forward * random.NextSingle() * 3f;
                place.Y = terrain.SurfaceAt(sample, sign * beside, place);
                Plants.Tufts[random.Next(4)].Place(grass.Transform, place, random.NextSingle() * 360f, 0.8f + random.NextSingle() * 0.8f);
            }
        return grass;
    }
}
