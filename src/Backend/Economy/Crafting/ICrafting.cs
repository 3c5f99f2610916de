namespace Nimbo;

/// <summary>Crafts items from others, and upgrades owned items. The "FromCache" operations call back immediately.</summary>
public interface ICrafting
{
    /// <summary>Raised after the callback.</summary>
    Signal<NimboInventoryItem> OnItemCrafted { get; }

    /// <summary>Raised after the callback.</summary>
    Signal<NimboInventoryItem> OnItemUpgraded { get; }

    void GetRecipeDependencyState(string itemID, Action<NimboGetRecipeDependencyStateResult>? result);
    void GetRecipeDependencyStateFromCache(string itemID, Action<NimboGetRecipeDependencyStateResult>? result);

    /// <summary>Uses a recipe that the player owns.</summary>
    void CraftItemFromRecipe(string recipeInventoryID, Action<NimboCraftResult>? result);

    /// <summary>Uses a recipe of the catalog, which the player doesn't need to own.</summary>
    void CraftItemFromRecipeTemplate(string recipeID, Action<NimboCraftResult>? result);

    void GetItemNextUpgradeState(string itemInstanceID, Action<NimboGetNextUpgradeStateResult>? result);
    void GetItemNextUpgradeStateFromCache(string inventoryItemID, Action<NimboGetNextUpgradeStateResult>? result);
    void UpgradeItemToNextLevel(string inventoryItemID, Action<NimboUpgradeItemResult>? result);

    /// <summary>Upgrades a part of a car, and pays for it in the same transaction.</summary>
    /// <param name="levelItemID">Catalog ID of the next level.</param>
    /// <param name="price">
    /// One of the next level's prices. With the first one, the upgrade also costs resources. With any other, it doesn't.
    /// </param>
    void RaisePart(string levelItemID, NimboPrice price, Action<NimboRaisePartResult>? result);
}
