using Nimbo.UI;

namespace ZarnStudios;

/// <summary>An item in the cart of the paint shop.</summary>
public sealed partial class CustomizeShopPrefab : Component
{
    public string itemID = "";
    public string displayName = "";
    public string categoryName = "";
    public int price;
    public CurrencyPanel.CurrencyEnum currencyEnum;
}
