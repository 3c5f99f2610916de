using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;

namespace VehicleTests;

public class CameraTests
{
    const float Far = 4f;

    static Camera Lens => VehicleFollower.Instance!.GetComponentInChildren<Camera>()!;

    [Fact]
    public void It_stands_behind_its_car_at_once_also_after_the_car_was_put_elsewhere()
    {
        using var drive = new DrivingGame();
        drive.Seconds(0.1f);
        CheckBehind();
        drive.Car.Transform.SetPositionAndRotation(new(300f, 0.1f, 50f), Rotations.FromEuler(0f, 120f, 0f));
        drive.Seconds(0.05f);
        CheckBehind();

        void CheckBehind()
        {
            var place = drive.Car.Transform.InverseTransformPoint(Lens.Transform.Position);
            Assert.InRange(place.Z, -Far - 0.3f, -Far + 0.3f);
            Assert.InRange(place.Y, 0.8f, 1.8f);
            Assert.True(Vector3.Dot(Lens.Transform.Forward, drive.Car.Transform.Forward) > 0.9f);
        }
    }

    [Fact]
    public void A_wall_behind_the_car_pushes_the_camera_before_it_and_another_car_does_not()
    {
        var wall = default(SceneObject);
        using var drive = new DrivingGame(
            s => s.Cameras = [new("Chase") { followerFeatures = VehicleCamera.FollowerFeature.ObstaclesDetection }],
            addToScene: _ =>
            {
                wall = new SceneObject("Wall") { Layer = DrivingGame.Cars };
                wall.Transform.Position = new(0f, 2f, -3.2f);
                wall.AddComponent<BoxCollider>(c => c.Size = new(20f, 4f, 0.2f));
            });
        drive.Seconds(0.2f);
        Assert.InRange(Lens.Transform.Position.Z, -Far - 0.3f, -Far + 0.3f);
        wall!.Layer = 0;
        drive.Seconds(0.2f);
        Assert.InRange(Lens.Transform.Position.Z, -3.1f, -2.9f);
    }

    /// <summary>Metres behind the car's middle: right at its bumper, and round the camera itself.</summary>
    [Theory]
    [InlineData(2.3f, 0.8f, 1.25f)]
    [InlineData(3.9f, 2.5f, 1.5f)]
    public void It_looks_over_a_hedge_or_a_parked_car_and_comes_down_behind_it(float behind, float depth, float height)
    {
        var thing = default(SceneObject);
        using var drive = new DrivingGame(addToScene: _ =>
        {
            thing = new SceneObject("Thing") { Layer = DrivingGame.Cars };
            thing.Transform.Position = new(0f, height / 2f, -behind);
            thing.AddComponent<BoxCollider>(c => c.Size = new(8f, height, depth));
        });
        drive.Seconds(3f);
        var high = Lens.Transform.Position.Y;
        thing!.SetActive(false);
        drive.Seconds(3f);
        Assert.InRange(high - Lens.Transform.Position.Y, 0.7f, 2.6f);
    }

    [Fact]
    public void A_car_without_a_place_for_any_camera_is_still_seen()
    {
        using var drive = new DrivingGame(s => s.Cameras = [new("Driver") { type = VehicleCamera.CameraType.Pivot }]);
        drive.Seconds(0.2f);
        VehicleFollower.Instance!.CurrentCameraIndex = 7;
        drive.Seconds(0.2f);
        Assert.Equal(0, VehicleFollower.Instance.CurrentCameraIndex);
        Assert.InRange(Lens.Transform.Position.Z, -Far - 0.3f, -Far + 0.3f);
    }
}
