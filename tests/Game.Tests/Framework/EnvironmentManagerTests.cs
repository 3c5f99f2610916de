namespace GameTests.Framework;

public sealed class EnvironmentManagerTests
{
    static PictureTexture Light(string name) => new(1, 1, [255, 255, 255, 255]) { Name = name };

    static string Installed => string.Join(' ', Game.Current.Drawing.Surroundings.Lightmaps.Select(l => l.Color?.Name));

    static EnvironmentManager Start(FrameworkGame play)
    {
        var manager = FrameworkGame.Add<EnvironmentManager>(e =>
            (e._ENVlightmapColor, e._lightmapColor, e._banklightmapColor) = ([Light("world")], [Light("police")], [Light("bank")])
        );
        play.Seconds(0.1f);
        return manager;
    }

    [Fact]
    public void Each_place_has_its_lighting_and_the_garage_gets_its_own_back()
    {
        using var play = new FrameworkGame();
        foreach (var number in (int[])[10, 2, 1])
            play.Game.Assets.Register("Light/" + number, () => Light($"Lightmap-{number}_light"), "garage_light");
        play.Game.Assets.Register("Light/direction", () => Light("Lightmap-1_dir"), "garage_dir");
        var manager = Start(play);

        manager.ENVLightmap();
        manager.sceneEnum = EnvironmentManager.SceneEnum.game;
        Assert.Equal("world", Installed);
        // The bank's interior is lit like the police office.
        Events.GamePlay.BankOfficeEntered.Call();
        Assert.Equal("police", Installed);
        Events.GamePlay.BankOfficeExit.Call();
        Assert.Equal("world", Installed);
        Events.Common.StoppedServer.Call();
        Assert.Equal("Lightmap-1_light Lightmap-2_light Lightmap-10_light", Installed);
    }

    [Fact]
    public void Without_its_own_lighting_the_garage_keeps_the_last_one()
    {
        using var play = new FrameworkGame();
        Start(play).ENVLightmap();
        Assert.Equal(["Failed to load lightmaps!"], play.Errors);
        play.Errors.Clear();
        Events.Common.StoppedServer.Call();
        Assert.Equal("world", Installed);
    }
}
