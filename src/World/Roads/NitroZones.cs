using System.Numerics;
using Rigwork.AI;

namespace ZarnWorld;

/// <summary>Marks where the road is straight enough for AI drivers to use nitrous.</summary>
public static class NitroZones
{
    /// <summary>Minimum length of a zone, in meters. A shorter straight isn't worth it.</summary>
    const float MinLength = 45f;

    /// <summary>Maximum length of a zone, in meters. A longer straight gets several, so that each follows the road.</summary>
    const float MaxLength = 80f;

    /// <summary>Maximum curvature that still counts as straight, in 1/m.</summary>
    const float MaxCurvature = 1f / 150f;

    /// <summary>Height of a zone, in meters. The road may rise and fall within it.</summary>
    const float Height = 30f;

    /// <summary>Remaining nitrous, from 0 to 1, above which a driver starts to use it.</summary>
    const float MinNitrous = 0.5f;

    public static void AddTo(VehicleAIPath path, RoadLine road)
    {
        var from = 0;
        for (var i = 0; i <= road.Samples.Length; i++)
        {
            var isStraight = i < road.Samples.Length && MathF.Abs(road[i].Curvature) < MaxCurvature;
            var length = (i - from) * road.SampleLength;
            if (isStraight && length < MaxLength)
                continue;
            if (length >= MinLength)
                Add(path, road[from], road[i - 1]);
            from = isStraight ? i : i + 1;
        }
    }

    static void Add(VehicleAIPath path, RoadSample from, RoadSample to)
    {
        var (middle, span) = (Vector3.Lerp(from.Position, to.Position, 0.5f), to.Position - from.Position);
        var zone = path.AddAIZone(middle, VehicleAIZone.AIZoneType.NOS);
        zone.MinimumNOSTarget = MinNitrous;
        zone.Transform.SetPositionAndRotation(middle, Rotations.Look(Vector3.Normalize(span with { Y = 0f })));
        zone.Transform.LocalScale = new(MathF.Max(from.Width, to.Width), Height, span.Length());
    }
}
