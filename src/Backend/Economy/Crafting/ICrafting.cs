namespace Nimbo;

/// <summary>Makes things of other things, and raises owned ones to their next level. The "FromCache" operations answer at once.</summary>
public interface ICrafting
{
    /// <summary>After the callback.</summary>
    Signal<NimboInventoryItem> OnItemCrafted { get; }
    Signal<NimboInventoryItem> OnItemUpgraded { get; }

    void GetRecipeDependencyState(string itemID, Action<NimboGetRecipeDependencyStateResult>? result);
    void GetRecipeDependencyStateFromCache(string itemID, Action<NimboGetRecipeDependencyStateResult>? result);

    /// <summary>With an owned recipe.</summary>
    void CraftItemFromRecipe(string recipeInventoryID, Action<NimboCraftResult>? result);

    /// <summary>With a recipe of the catalogue that the player needn't own.</summary>
    void CraftItemFromRecipeTemplate(string recipeID, Action<NimboCraftResult>? result);
    void GetItemNextUpgradeState(string itemInstanceID, Action<NimboGetNextUpgradeStateResult>? result);
    void GetItemNextUpgradeStateFromCache(string inventoryItemID, Action<NimboGetNextUpgradeStateResult>? result);
    void UpgradeItemToNextLevel(string inventoryItemID, Action<NimboUpgradeItemResult>? result);

    /// <summary>A part of a car: resources, price and level change together or not at all.</summary>
    /// <param name="levelItemID">The catalogue's item of the next level.</param>
    /// <param name="price">One of that item's: the first is paid beside the resources, the last in their place.</param>
    void RaisePart(string levelItemID, NimboPrice price, Action<NimboRaisePartResult>? result);
}
