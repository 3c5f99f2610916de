namespace Nimbo;

public sealed class IAPPurchaseItemResult : NimboBaseResult
{
    public string ProfileID = "";
    public string ItemID = "";
    public string TransactionID = "";
    public List<NimboInventoryItem> GrantedItems = [];
    public Dictionary<string, uint>? GrantedCurrencies;
}
