namespace Nimbo;

/// <summary>
/// The clan's shared items and money. A transfer doesn't refresh the player's own inventory; a window that shows it must fetch it again.
/// </summary>
public interface IClanEconomy
{
    void GetClanInventory(string clanID, Action<NimboGetInventoryResult>? result);
    void GrantItemToClan(string clanID, string itemID, Action<NimboGrantItemsResult>? result);
    void GrantItemsToClan(string clanID, string[] itemsID, Action<NimboGrantItemsResult>? result);
    void GetClanCurrencies(string clanID, Action<NimboGetCurrenciesResult>? result);
    void AddCurrencyToClan(string clanID, string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void SubtractCurrencyFromClan(string clanID, string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void TransferItemFromProfileToClan(string itemInstanceID, Action<NimboClanTransferItemResult>? result);
    void TransferItemFromClanToProfile(string itemInstanceID, Action<NimboClanTransferItemResult>? result);
}
