using System.Numerics;
using Rigwork.AI;

namespace ZarnWorld;

/// <summary>The paths along a road for AI drivers: the racing line, and a lane on each side of it.</summary>
public sealed record DriverPaths(VehicleAIPath Racing, VehicleAIPath Left, VehicleAIPath Right)
{
    /// <summary>Approximate length of each curve, in meters. Race progress and reset positions are only as precise as this.</summary>
    const float CurveLength = 12f;

    /// <summary>Distance from the racing line to the lanes beside it, in meters.</summary>
    const float LaneDistance = 3f;

    /// <summary>Minimum distance from a path to the road's edge, in meters.</summary>
    const float LaneEdgeRoom = 1.5f;

    /// <summary>
    /// Speed above which the racing line on the road changes color, as a multiple of a careful driver's speed. At this speed, most cars
    /// just manage to stay on the road.
    /// </summary>
    const float VisualizerPace = 1.15f;

    /// <param name="startAt">Distance along a closed road, in meters, at which its laps begin.</param>
    public static DriverPaths Build(RoadLine road, Transform? parent = null, float startAt = 0f)
    {
        var line = new RacingLine(road, startAt);
        return new(Make("Racing line", 0f), Make("Left lane", -LaneDistance), Make("Right lane", LaneDistance));

        VehicleAIPath Make(string name, float offset) =>
            new SceneObject(name, parent).AddComponent<VehicleAIPath>(p =>
            {
                p.showVisualizerAtStart = offset == 0f;
                p.visualizerSpeedMultiplier = VisualizerPace;
                p.groundLayerMask = 1 << Layers.Ground;
                p.SetCurves(Curves(line, road.IsClosed, offset), road.IsClosed);
                p.roadRoom = Array.ConvertAll(p.BezierCurves, c => RoomAt(road, c.P0));
            });
    }

    /// <summary>Distances to the road's left and right edges, in meters.</summary>
    static (float, float) RoomAt(RoadLine road, Vector3 position)
    {
        ref readonly var at = ref NearestTo(position, road.Samples);
        var offset = Vector3.Dot(position - at.Position, at.Right);
        return (at.Width / 2f + offset, at.Width / 2f - offset);
    }

    /// <summary>Returns the sample nearest to a position. A plain loop, because all roads together need this several million times.</summary>
    static ref readonly RoadSample NearestTo(Vector3 position, ReadOnlySpan<RoadSample> samples)
    {
        var (nearest, shortest) = (0, float.PositiveInfinity);
        for (var i = 0; i < samples.Length; i++)
        {
            var distance = Vector3.DistanceSquared(samples[i].Position, position);
            if (distance < shortest)
                (nearest, shortest) = (i, distance);
        }
        return ref samples[nearest];
    }

    static BezierCurve[] Curves(RacingLine line, bool isClosed, float offset)
    {
        var spans = isClosed ? line.Count : line.Count - 1;
        var curves = new BezierCurve[Math.Max((int)MathF.Round(spans * line.Step / CurveLength), 2)];
        for (var i = 0; i < curves.Length; i++)
        {
            var (start, end) = (spans * i / curves.Length, spans * (i + 1) / curves.Length);
            var reach = (end - start) / 3f;
            var (a, b) = (PositionAt(start), PositionAt(end));
            curves[i] = new(a, a + Tangent(start) * reach, b - Tangent(end) * reach, b, Width(start), Width(end));
        }
        return curves;

        float OffsetAt(int index)
        {
            var room = MathF.Max(line.Road(index).Width / 2f - LaneEdgeRoom, 0f);
            return Math.Clamp(line.OffsetAt(index) + offset, -room, room);
        }

        Vector3 PositionAt(int index) => line.Road(index).At(OffsetAt(index));
        // Change of position per point of the line.
        Vector3 Tangent(int index) => (PositionAt(index + 1) - PositionAt(index - 1)) / (isClosed || index > 0 && index < spans ? 2f : 1f);
        // Twice the distance to the nearer edge, so the whole width lies on the road.
        float Width(int index) => line.Road(index).Width - 2f * MathF.Abs(OffsetAt(index));
    }
}
