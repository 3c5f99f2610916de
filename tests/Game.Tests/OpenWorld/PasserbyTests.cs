using System.Numerics;
using ZarnCharacter;

namespace GameTests.OpenWorld;

public class PasserbyTests
{
    [Fact]
    public void Pedestrians_react_to_shots()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        var passerby = Passerby.Make(new SceneObject("People").Transform, 0, side: 2);
        passerby.SceneObject.SetActive(true);
        var gunman = Walkers.Place(DriverLook.Stranger(1), new(5f, 0f, 0f), 0f, side: 0);
        test.Frames(3);
        Assert.False(passerby.GetComponent<CivilianBrain>()!.IsAlerted);
        Alerts.Broadcast(new(5f, 0f, 0f), 30f, AlertType.GunFire, gunman.GetComponent<Actor>(), isDirect: true);
        Assert.True(passerby.GetComponent<CivilianBrain>()!.IsAlerted);
    }

    /// <summary>The pedestrian is either in the middle of the sidewalk or beside a wall, where only one side is free.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pedestrians_step_aside_for_the_player(bool isByWall)
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        new SceneObject("Ground").AddComponent<BoxCollider>(static c => (c.Center, c.Size) = (new(0f, -0.5f, 0f), new(40f, 1f, 40f)));
        if (isByWall)
            new SceneObject("Wall").AddComponent<BoxCollider>(static c => (c.Center, c.Size) = (new(1.1f, 1f, 0f), new(1f, 2f, 40f)));
        var passerby = Passerby.Make(new SceneObject("People").Transform, 0, side: 2);
        passerby.Transform.Position = 0.1f * Vector3.UnitX;
        passerby.SceneObject.SetActive(true);
        test.Frames(3);
        for (var step = 0; step < 75; step++)
        {
            passerby.LetBy(-0.6f * Vector3.UnitZ, Vector3.UnitZ);
            test.Frames(1);
        }
        Assert.InRange(isByWall ? -passerby.Transform.Position.X : passerby.Transform.Position.X, 0.6f, 1.3f);
    }

    /// <summary>The car may be in a queue that waits for the pedestrian.</summary>
    [Fact]
    public void Pedestrians_wait_for_a_standing_car_but_not_forever()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        new SceneObject("Ground").AddComponent<BoxCollider>(static c => (c.Center, c.Size) = (new(0f, -0.5f, 0f), new(40f, 1f, 40f)));
        var surface = new SceneObject("Surface").AddComponent<NavigationSurface>(static s => s.Size = new(40f, 10f, 40f));
        Assert.True(test.Until(() => surface.IsReady, 10f));
        var passerby = Passerby.Make(new SceneObject("People").Transform, 0, side: 2);
        test.Frames(1);
        Assert.True(passerby.Appear(default, [new(0f, 0f, 12f)]));
        // The car stands across the pedestrian's way.
        var car = new SceneObject("Car").Transform;
        car.SetPositionAndRotation(new(0f, 0f, 5f), Rotations.FromEuler(0f, 90f, 0f));
        Assert.InRange(AfterSeconds(20f), 1.5f, 4f);
        Assert.InRange(AfterSeconds(20f), 7f, 12.5f);

        float AfterSeconds(float seconds)
        {
            for (var step = 0; step < seconds * 50f; step++)
            {
                passerby.LetPass(car, speed: 0f);
                test.Frames(1);
            }
            return passerby.Transform.Position.Z;
        }
    }
}
