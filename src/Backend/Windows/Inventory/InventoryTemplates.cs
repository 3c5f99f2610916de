namespace Nimbo.UI;

public static class InventoryTemplates
{
    public static InventoryPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            Inventory = scenes.MakeWindowTemplate("Things window", Nimbo.UI.Inventory.Build),
            InventorySlot = scenes.MakeWindowTemplate("Things", InventoryRow.Build),
            ItemInfo = scenes.MakeWindowTemplate("Thing window", InventoryItemInfo.Build),
            CategoryTab = scenes.MakeWindowTemplate("Category", CategoryTab.Build),
        };
    }
}
