using System.Numerics;
using Rigwork.AI;

namespace ZarnWorld;

/// <summary>Tells computer drivers where the road is straight enough for their nitrous.</summary>
public static class NitroZones
{
    /// <summary>Metres: a shorter straight isn't worth it; a longer one gets several zones, so that each follows the road.</summary>
    const float Shortest = 45f,
        Longest = 80f;

    /// <summary>1/m of bend that still counts as straight.</summary>
    const float MostBend = 1f / 150f;

    /// <summary>Metres up: the road may rise and fall within a zone.</summary>
    const float Height = 30f;
    const float LeastTank = 0.5f;

    public static void AddTo(VehicleAIPath path, RoadLine road)
    {
        var from = 0;
        for (var i = 0; i <= road.Samples.Length; i++)
        {
            var isStraight = i < road.Samples.Length && MathF.Abs(road[i].Curvature) < MostBend;
            var length = (i - from) * road.SampleLength;
            if (isStraight && length < Longest)
                continue;
            if (length >= Shortest)
                Add(path, road[from], road[i - 1]);
            from = isStraight ? i : i + 1;
        }
    }

    static void Add(VehicleAIPath path, RoadSample from, RoadSample to)
    {
        var (middle, way) = (Vector3.Lerp(from.Position, to.Position, 0.5f), to.Position - from.Position);
        var zone = path.AddAIZone(middle, VehicleAIZone.AIZoneType.NOS);
        zone.MinimumNOSTarget = LeastTank;
        zone.Transform.SetPositionAndRotation(middle, Rotations.Look(Vector3.Normalize(way with { Y = 0f })));
        zone.Transform.LocalScale = new(MathF.Max(from.Width, to.Width), Height, way.Length());
    }
}
