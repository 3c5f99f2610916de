namespace Nimbo;

// Receipts as the platforms deliver them: nested JSON, with each inner document stored as a string.

public sealed class GooglePurchase
{
    [System.Text.Json.Serialization.JsonIgnore]
    public PayloadData? PayloadData;
    public string Store = "";
    public string TransactionID = "";
    public string Payload = "";

    public static GooglePurchase FromJson(string json)
    {
        var purchase = JsonPlugin.FromJson<GooglePurchase>(json);
        purchase.PayloadData = PayloadData.FromJson(purchase.Payload);
        return purchase;
    }
}

public sealed class PayloadData
{
    [System.Text.Json.Serialization.JsonIgnore]
    public JsonData? JsonData;
    public string signature = "";
    public string json = "";

    public static PayloadData FromJson(string json)
    {
        var data = JsonPlugin.FromJson<PayloadData>(json);
        data.JsonData = JsonPlugin.FromJson<JsonData>(data.json);
        return data;
    }
}

public sealed class JsonData
{
    public string orderId = "";
    public string packageName = "";
    public string productId = "";
    public long purchaseTime;
    public int purchaseState;
    public string purchaseToken = "";
}

public sealed class ApplePurchase
{
    public string Store = "";
    public string TransactionID = "";
    public string Payload = "";

    public static ApplePurchase FromJson(string json) => JsonPlugin.FromJson<ApplePurchase>(json);
}
