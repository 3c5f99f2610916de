using System.Numerics;

namespace TrialsTests;

public class YardTests
{
    /// <summary>Covers the whole chain from the player's input through the camera and the muzzle to the dummy.</summary>
    [Fact]
    public void Aimed_shots_bring_a_dummy_down()
    {
        using var game = new SceneGame("yard");
        var player = Characters.MainPlayer.Motor!;
        player.Transform.Position = new(-2.4f, 0f, 8f);
        game.Seconds(1f);
        game.Game.Input.Set(MouseButton.Right, true);
        game.Seconds(0.5f);
        for (var shot = 0; shot < 3; shot++)
        {
            game.Game.Input.Set(MouseButton.Left, true);
            game.Frame();
            game.Game.Input.Set(MouseButton.Left, false);
            game.Seconds(0.5f);
        }
        Assert.Equal(7, player.EquippedWeapon.Gun!.LoadedBulletsLeft);
        Assert.True(game.Game.NamedValues.TryRead("dummiesFallen", out var fallen));
        Assert.Equal(1.0, fallen);
    }
}
