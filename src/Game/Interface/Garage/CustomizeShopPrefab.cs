using Nimbo.UI;

namespace ZarnStudios;

/// <summary>A part in the cart of the paint shop.</summary>
public sealed partial class CustomizeShopPrefab : Component
{
    public string itemID = "", displayName = "", categoryName = "";
    public int price;
    public CurrencyPanel.CurrencyEnum currencyEnum;

    /// <summary>It is the player's and leaves the cart when the page opens again.</summary>
    [Runtime] public bool isBought;
    /// <summary>Why it couldn't be bought.</summary>
    [Runtime] public Phrase? refusal;
}
