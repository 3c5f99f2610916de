using Rigwork.Base;

namespace VehicleTests;

public class CabinTests
{
    [Fact]
    public void Needles_turn_with_the_engine_and_do_not_drift()
    {
        using var drive = new DrivingGame();
        var needle = new SceneObject("Needle", drive.Car.Chassis!.Transform).Transform;
        needle.LocalEulerAngles = new(20f, 0f, 0f);
        var part = drive.Car.Interior.RPMNeedle;
        part.transform = needle;
        part.TargetAngle = 140f;
        for (var i = 0; i < 3; i++)
        {
            drive.Car.Interior.Restart();
            part.SetRotation(20f);
        }
        Assert.Equal(20f, needle.LocalEulerAngles.X, 0.01f);
        drive.StartEngine();
        drive.Seconds(2f);
        // At idle, 1,000 of 7,000 RPM.
        Assert.Equal((20f, 20f), (MathF.Round(needle.LocalEulerAngles.X), MathF.Round(needle.LocalEulerAngles.Z)));
    }

    [Fact]
    public void A_pivot_finds_its_camera_by_name()
    {
        using var drive = new DrivingGame(s =>
            s.Cameras = [
                new("Chase"),
                new("Driver") { type = VehicleCamera.CameraType.Pivot, pivotPosition = VehicleCamera.PivotPositionType.Inside },
            ]
        );
        var pivot = new SceneObject("Eyes", drive.Car.Chassis!.Transform).AddComponent<VehicleFollowerPivot>();
        pivot.CameraIndex = 1;
        Assert.True(pivot.IsInsideVehicle);
        var cameras = ToolkitBehaviour.Settings.Cameras;
        ToolkitBehaviour.Settings.Cameras = [cameras[1], cameras[0]];
        Assert.Equal((0, true), (pivot.CameraIndex, pivot.IsInsideVehicle));
        ToolkitBehaviour.Settings.Cameras = [cameras[0]];
        Assert.Equal((-1, ""), (pivot.CameraIndex, pivot.cameraName));
    }
}
