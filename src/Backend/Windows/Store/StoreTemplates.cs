namespace Nimbo.UI;

public static class StoreTemplates
{
    public static StorePrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            StoreWindows = scenes.MakeWindowTemplate("Store window", StoreWindow.Build),
            StoreTitle = scenes.MakeWindowTemplate("Store", StoreTitle.Build),
            StoreItem = scenes.MakeWindowTemplate("Thing", StoreItem.Build),
            SpecialOfferFrame = scenes.MakeWindowTemplate("Offer", SpecialOfferFrame.Build),
            SpecialOfferWindow = scenes.MakeWindowTemplate("Offer window", SpecialOfferWindow.Build),
        };
    }
}
