using System.Numerics;
using Rigwork.AI;

namespace VehicleTests;

public class CurveTests
{
    static readonly BezierCurve Straight = new(default, Vector3.UnitX, 2f * Vector3.UnitX, 3f * Vector3.UnitX);

    [Fact]
    public void Both_forms_of_a_curve_are_equal()
    {
        var curve = new BezierCurve(new(1f, 0f, 2f), new(4f, 1f, 9f), new(-3f, 2f, 12f), new(5f, 0f, 20f), 4f, 6f);
        var other = curve.ToHermite();
        var box = curve.Bounds();
        box.Size += new Vector3(1e-3f);
        for (var t = 0f; t <= 1f; t += 0.25f)
        {
            Assert.True(Vector3.Distance(curve.Evaluate(t), other.Evaluate(t)) < 1e-4f);
            Assert.True(box.Contains(curve.Evaluate(t)));
        }
        Assert.True(Vector3.Distance(curve.P2, other.ToBezier().P2) < 1e-4f);
        Assert.Equal(5f, other.Width(0.5f));

        curve.P0 += Vector3.UnitY;
        Assert.Equal((new Vector3(4f, 2f, 9f), new Vector3(-3f, 2f, 12f)), (curve.P1, curve.P2));
        Assert.Throws<IndexOutOfRangeException>(() => curve[4]);
    }

    [Fact]
    public void A_bend_to_the_right_has_a_positive_radius()
    {
        const float handleLength = 5.5228475f; // Handle length of a quarter circle with a radius of 10 m.
        var quarter = new BezierCurve(default, new(0f, 0f, handleLength), new(10f - handleLength, 0f, 10f), new(10f, 0f, 10f));
        Assert.Equal(10f, quarter.Radius(0.5f), 0.1f);
        Assert.Equal(9.9f, quarter.GetPoint(0.5f).TargetVelocity(1f, 9.81f), 0.05f);
        Assert.Equal((0f, float.PositiveInfinity), (Straight.Kappa(0.3f), Straight.GetPoint(0.3f).TargetVelocity(1f, 9.81f)));
    }

    /// <summary>Where a control point coincides with its anchor, the direction is taken from a nearby point on the curve.</summary>
    [Fact]
    public void A_control_point_on_its_anchor_still_gives_a_direction()
    {
        var curve = new BezierCurve(default, default, new(0f, 0f, 9f), new(0f, 0f, 9f));
        foreach (var t in new[] { 0f, 1f })
            Assert.True(Vector3.Distance(curve.GetPoint(t).forward, Vector3.UnitZ) < 1e-3f);
    }

    [Fact]
    public void A_point_is_clamped_to_its_road()
    {
        var point = new BezierCurve(default, Vector3.UnitZ, 2f * Vector3.UnitZ, 3f * Vector3.UnitZ, 4f).GetPoint(0f);
        Assert.Equal((new Vector3(2f, 0f, 0f), new Vector3(-2f, 0f, 0f)), (point.LeftExtent, point.RightExtent));
        Assert.Equal(new Vector3(2f, 0f, 0f), point.ClosestPoint(new(7f, 0f, 1f), 1f));
        Assert.Equal(default, point.ClosestPoint(new(7f, 0f, 1f), 0f));
        Assert.Equal(1f, (point with { width = 0f }).InversePoint(new(3f, 0f, 0f)));
    }

    [Fact]
    public void A_cardinal_spline_runs_smoothly_through_its_points()
    {
        HermiteCurve[] round =
        [
            new(default, default, new(10f, 0f, 0f), default),
            new(new(10f, 0f, 0f), default, new(5f, 0f, 8f), default),
            new(new(5f, 0f, 8f), default, default, default),
        ];
        var closed = round.ToCardinal(loopCurves: true);
        for (var i = 0; i < 3; i++)
            Assert.Equal(closed[i].V1, closed[(i + 1) % 3].V0);
        Assert.Equal(new Vector3(10f, 0f, 0f), round[..1].ToCardinal(loopCurves: false)[0].V1);
        Assert.Equal(default, round[0].V0);
    }
}
