using System.Numerics;

namespace WorldTests;

public class BusStopTests
{
    [Theory]
    [InlineData(0f, 60f)]
    [InlineData(180f, 45f)]
    [InlineData(-90f, 0f)]
    public void The_camera_stays_in_the_shelter_with_the_player(float yaw, float pitch)
    {
        using var game = new TestGame();
        new SceneObject("Ground") { Layer = Layers.Ground }.AddComponent<BoxCollider>(static b =>
            (b.Size, b.Center) = (new(40f, 1f, 40f), new(0f, -0.5f, 0f))
        );
        StreetFurniture.BusStop.Place(null, default);
        var player = Walkers.Place(DriverLook.Stranger(0), new(1.2f, 0f, 0.1f), 0f, side: 0);
        var view = new SceneObject("Camera").AddComponent<ThirdPersonCamera>(c => (c.Target, c.Yaw, c.Pitch) = (player, yaw, pitch));
        game.Seconds(1f);
        Assert.True(view.Transform.Position is { X: < 2.2f, Y: < 2.5f }, $"{view.Transform.Position}");
    }
}
