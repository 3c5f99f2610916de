namespace Nimbo.UI;

public static class LootboxTemplates
{
    public static LootboxPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            LootBoxes = scenes.MakeWindowTemplate("Boxes window", LootBoxWindow.Build),
            LootBoxSlot = scenes.MakeWindowTemplate("Box", LootBoxSlot.Build),
            LootBoxResult = scenes.MakeWindowTemplate("Opened box", LootBoxResult.Build),
        };
    }
}
