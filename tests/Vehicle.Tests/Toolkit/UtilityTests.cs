using System.Numerics;
using Utilities;

namespace VehicleTests;

public class UtilityTests
{
    [Fact]
    public void Numbers_keep_their_borders()
    {
        (float Expected, float Actual)[] cases =
        [
            (1f, Utility.Clamp01(float.NaN)),
            (1f, Utility.InverseLerp(5f, 5f, 5f)),
            (0f, Utility.InverseLerp(5f, 5f, 4f)),
            (2f, Utility.Round(2.5f, 0)),
            (4f, Utility.Round(3.5f, 0)),
            (0f, Utility.BoolToNumber(Utility.NumberToBool(0.5f))),
            (1f, Utility.BoolToNumber(Utility.NumberToBool(1.5f))),
            (0f, Utility.BoolToNumber(Utility.NumberToBool(-3f))),
            (113.1f, Utility.RPMToSpeed(1000f, 0.3f)),
            (0.621371f, Utility.UnitMultiplier(Utility.Units.Speed, Utility.UnitType.Imperial)),
            (1f, Utility.UnitMultiplier(Utility.Units.Speed, Utility.UnitType.Metric)),
            (3f, new Utility.Interval(5f, 3f).Min),
            (5f, new Utility.Interval(5f, 3f).Max),
            (5f, new Utility.Interval(5f, 3f, overrideBorders: true).Min),
            (0f, new Utility.Interval(-2f, 4f, clampToZero: true).Min),
        ];
        foreach (var (expected, actual) in cases)
            Assert.Equal(expected, actual, 0.001f);
        Assert.Equal(new Vector3(0f, 1f, 0f), Utility.Divide(new Vector3(1f, 2f, 3f), new Vector3(0f, 2f, 0f)));
    }

    [Fact]
    public void Stretches_cross_only_within_both()
    {
        Assert.True(Utility.FindIntersection(new(-1f, 5f, 0f), new(3f, 5f, 0f), new(1f, 0f, -1f), new(1f, 0f, 1f), out var crossing));
        Assert.Equal(new Vector3(1f, 0f, 0f), crossing);
        Assert.False(Utility.FindIntersection(new(-1f, 0f, 0f), new(0f, 0f, 0f), new(1f, 0f, -1f), new(1f, 0f, 1f), out crossing));
        Assert.False(Utility.FindIntersection(new(-1f, 0f, 0f), new(1f, 0f, 0f), new(-1f, 0f, 1f), new(1f, 0f, 1f), out _));
        Assert.Equal(Vector3.Zero, crossing);
    }

    [Fact]
    public void A_stored_path_closes_on_its_first_point()
    {
        var path = new Bezier.Path { points = [.. Enumerable.Range(0, 6).Select(i => new Vector3(i, 0f, 0f))] };
        Assert.Equal([3f, 4f, 5f, 0f], path.GetSegmentPoints(1).Select(p => p.X));
        Assert.Equal((5, 1), (path.LoopIndex(-1), path.LoopIndex(13)));
    }
}
