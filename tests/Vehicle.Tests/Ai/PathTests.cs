using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace VehicleTests;

public class PathTests
{
    /// <summary>Straight curves along z, one after the other.</summary>
    static BezierCurve[] Pieces(params ReadOnlySpan<float> lengths)
    {
        List<BezierCurve> curves = [];
        var start = Vector3.Zero;
        foreach (var length in lengths)
        {
            var end = start + new Vector3(0f, 0f, length);
            curves.Add(new(start, Vector3.Lerp(start, end, 1f / 3f), Vector3.Lerp(start, end, 2f / 3f), end, 6f));
            start = end;
        }
        return [.. curves];
    }

    static VehicleAIPath Path(BezierCurve[] curves, bool isLooped = false, float height = 0f, Action<VehicleAIPath>? setUp = null) =>
        new SceneObject("Path").AddComponent<VehicleAIPath>(p =>
        {
            foreach (ref var curve in curves.AsSpan())
                curve.Offset(new(0f, height, 0f));
            p.SetCurves(curves, isLooped);
            setUp?.Invoke(p);
        });

    [Fact]
    public void Points_are_evenly_spaced_across_joints()
    {
        using var drive = new DrivingGame();
        var path = Path(Pieces(3f, 3f), height: 0.2f);
        Assert.True(path.Awaken);
        Assert.Equal(
            [(0f, 0), (2f, 0), (4f, 1), (6f, 1)],
            path.SpacedPoints.ToArray().Select(p => (MathF.Round(p.Curve.position.Z, 3), p.curveIndex))
        );
        Assert.All(path.SpacedPoints.ToArray(), p => Assert.Equal(0f, p.Curve.position.Y, 0.001f)); // On the ground.
        Assert.Equal((6f, 1.5f), (path.TotalLength, 3f * path.InverseCurvePosition(1, new(1f, 0f, 4.5f))));
        Assert.False(path.GetNextSpacedPointIndex(3, out _));
        Assert.Contains("[0, 1]", Assert.Throws<ArgumentOutOfRangeException>(() => path.GetCurveSpacedPoints(2, false)).Message);
    }

    [Theory]
    [InlineData(0.5f, 26)] // 25.5 rounds to the even number.
    [InlineData(1f, 0)]
    public void A_closed_path_starts_at_the_given_point(float offset, int expected)
    {
        using var drive = new DrivingGame();
        var path = Path(Pieces(51f, 51f), isLooped: true, setUp: p => p.startOffset = offset);
        Assert.Equal((51, expected), (path.SpacedPointsCount, path.StartPointIndex));
        Assert.True(path.GetPreviousSpacedPointIndex(0, out var last) && last == 50);
    }

    /// <summary>A path is created with its scene, but the camera only comes with the first car.</summary>
    [Fact]
    public void A_path_without_the_cars_camera_waits_and_then_continues()
    {
        using var run = new BareGame();
        run.Game.Assets.Register(Rigwork.Base.ToolkitSettings.AssetPath, () => new Rigwork.Base.ToolkitSettings());
        Rigwork.Base.ToolkitSettings.LoadData(true);
        VehicleAIPath path = null!;
        run.Game.Scenes.Register(new("Path", () => path = Path(Pieces(10f))));
        run.Game.Scenes.Load("Path");
        run.Seconds(4f);
        Assert.False(path.Awaken);
        run.Seconds(2f);
        Assert.Equal((true, 6), (path.Awaken, path.SpacedPointsCount));
    }

    [Fact]
    public void A_brake_zone_on_a_path_knows_the_speed_of_its_bend()
    {
        using var drive = new DrivingGame();
        const float handleLength = 55.228475f; // Handle length of a quarter circle with a radius of 100 m.
        var path = Path([new(default, new(0f, 0f, handleLength), new(100f - handleLength, 0f, 100f), new(100f, 0f, 100f), 6f)]);
        var zone = path.AddAIZone(new(30f, 5f, 70f), VehicleAIZone.AIZoneType.Brake);
        Assert.Equal(126f, zone.BrakeSpeedTarget, 1f); // km/h
        Assert.Equal(("000_AIZone", new Vector3(10f)), (zone.Name, zone.Transform.LocalScale));
        Assert.Equal(0f, zone.Transform.Position.Y, 0.001f);
        Assert.Same(path, zone.PathInstance);
        Assert.True(zone.collider is BoxCollider { IsTrigger: true });
        zone.Shape = VehicleZone.ZoneShape.Sphere;
        Assert.True(zone.collider is SphereCollider { IsTrigger: true } && zone.SphereRadius == 10f);
    }

    [Fact]
    public void A_path_is_built_curve_by_curve()
    {
        using var drive = new DrivingGame();
        var path = new SceneObject("Path").AddComponent<VehicleAIPath>();
        Assert.Equal(
            (false, true, true),
            (path.AddNextCurve(default), path.AddNextCurve(new(0f, 0f, 20f)), path.AddNextCurve(new(20f, 0f, 20f)))
        );
        path.LoopedPath = true;
        Assert.Equal((3, path.BezierCurves[0].P0), (path.CurvesCount, path.BezierCurves[^1].P3));
        path.GenerateSpacedPoints();
        var middle = path.BezierCurves[1].Evaluate(0.5f);
        Assert.True(path.SplitCurve(1, middle));
        Assert.True(Vector3.Distance(path.BezierCurves[1].P3, middle) < 0.2f);
        path.MergeCurves(1, 2);
        Assert.Throws<ArgumentException>(() => path.MergeCurves(0, 2));
        path.LoopedPath = false;
        Assert.True(path.RemoveLastCurve() && path.RemoveFirstCurve() && path.CurvesCount == 0);
    }
}
