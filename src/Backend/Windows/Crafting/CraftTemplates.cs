namespace Nimbo.UI;

public static class CraftTemplates
{
    public static CraftPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            CraftWindow = scenes.MakeWindowTemplate("Workshop window", CraftingWindow.Build),
            DependencySlot = scenes.MakeWindowTemplate("Need", DependencySlot.Build),
            RecipeSlot = scenes.MakeWindowTemplate("Recipe", DraggableInventorySlot.Build),
        };
    }
}
