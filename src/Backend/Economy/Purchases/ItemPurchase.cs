namespace Nimbo;

/// <summary>
/// Buys items with game money. If the service refuses, it checks the inventory: if the player has the item and no use for a second one, the
/// purchase counts as successful.
/// </summary>
static class ItemPurchase
{
    public static BackendCall<PurchaseItemResult> Buy(PurchaseItemRequest request) =>
        BackendCall
            .ToClient<PurchaseItemRequest, PurchaseItemResult>(PlayFabClientAPI.PurchaseItem, request)
            .Otherwise(error => FindOwned(request.ItemId, error));

    static BackendCall<PurchaseItemResult> FindOwned(string itemID, NimboError error) =>
        new(
            (onAnswer, onError) =>
            {
                // Without a connection, the player would only wait longer. If they try again, the purchase still counts only once.
                if (
                    error.IsUnanswered
                    || error.NimboCode is not (ErrorCode.UNKNOWN or ErrorCode.ALREADY_PURCHASED)
                    || !PlayFabClientAPI.IsClientLoggedIn()
                )
                {
                    onError(error);
                    return;
                }
                var inventory = NimboModule.Get<NimboInventoryModule>();
                inventory.GetInventory(_ =>
                {
                    if (inventory.FindLastingItem(itemID) is { } owned)
                        onAnswer(new() { Items = [owned.PlayFabInstance] });
                    else
                        onError(error);
                });
            }
        );
}
