namespace Nimbo.UI;

public static class RouletteTemplates
{
    public static RoulettePrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            RouletteWindow = scenes.MakeWindowTemplate("Wheel window", RouletteWindow.Build),
            RouletteSlot = scenes.MakeWindowTemplate("Sector", RouletteSlot.Build),
        };
    }
}
