using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Signs and lamps where a road needs them.</summary>
static class RoadFurniture
{
    /// <summary>Tighter bends are announced.</summary>
    const float SignedRadius = 75f;
    const float BesideEdge = 3.4f;

    /// <summary>Boards 150, 100 and 50 metres before each tight bend, and arrows along its outside.</summary>
    public static void AnnounceBends(RoadLine line, Terrain terrain, Transform parent)
    {
        var lastBend = -1000f;
        for (var i = 0; i < line.Samples.Length; i++)
        {
            var sample = line.Samples[i];
            if (MathF.Abs(sample.Curvature) < 1f / SignedRadius || sample.Design.Cover != RoadCover.None) continue;
            var outside = -MathF.Sign(sample.Curvature);
            if (sample.Distance - lastBend > 60f)
                for (var bars = 1; bars <= 3; bars++)
                    if (sample.Distance > bars * 50f && line.AtDistance(sample.Distance - bars * 50f) is { Design.Cover: RoadCover.None } before) Place(StreetThings.DistanceBoards[bars - 1], before, outside, facesDriver: true);
            // An arrow every five samples, turned a little towards who comes.
            if (i % 5 == 0) Place(StreetThings.BendSign, sample, outside, facesDriver: outside < 0, extra: 2.2f);
            lastBend = sample.Distance;
        }

        void Place(SceneryModel thing, in RoadSample at, int side, bool facesDriver, float extra = 0f)
        {
            var beside = side * (at.Width / 2f + BesideEdge + extra);
            var place = at.At(beside);
            place.Y = terrain.SurfaceAt(at, beside, place);
            var heading = MathF.Atan2(at.Forward.X, at.Forward.Z) * 180f / MathF.PI;
            thing.Place(parent, place, facesDriver ? heading : heading + 180f);
        }
    }

    /// <summary>Lamps at one side, their arms over the road.</summary>
    public static void Light(RoadLine line, Terrain terrain, Transform parent, float from, float to, float spacing = 36f)
    {
        for (var distance = from; distance < to; distance += spacing)
        {
            var at = line.AtDistance(distance);
            var beside = at.Width / 2f + 1.6f;
            var place = at.At(beside);
            place.Y = terrain.SurfaceAt(at, beside, place);
            StreetThings.Lamp.Place(parent, place, MathF.Atan2(-at.Right.X, -at.Right.Z) * 180f / MathF.PI - 90f);
        }
    }
}
