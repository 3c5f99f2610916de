using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class CustomizeShopPrefab
{
    public const float Width = 400f;

    [Authored]
    public Button removeButton = null!;

    protected override void OnEnabled() => Hear(removeButton.OnClick, () => Events.Common.RemoveItem.Call(itemID));

    public static CustomizeShopPrefab Add(Component list, NimboItem item)
    {
        const float height = 78f;
        var (currency, amount) = item.Prices!.Last();
        var row = Kit.Glass(list, "In cart " + item.ItemID).Sized(Width, height);
        row.CornerRadius = Sizes.Radius;
        var name = Kit.Text(row, item.DisplayName, 23f, "Name", isBold: true).Sized(Width - 100f, 32f).At(0f, 1f, 18f, -8f);
        name.Wraps = false;
        name.MinFontSize = 15f;
        PriceTag.Add(row, 21f).At(0f, 0f, 18f, 8f).Show(new() { CurrencyID = currency, CurrencyValue = (int)amount });
        var remove = Kit.IconButton(row, Icons.Cross, "Remove " + item.ItemID, ButtonStyle.Quiet, 56f).At(1f, 0.5f, -10f);
        return row.SceneObject.AddComponent<CustomizeShopPrefab>(r =>
        {
            r.itemID = item.ItemID;
            r.displayName = item.DisplayName;
            r.categoryName = item.Category;
            (r.price, r.currencyEnum, r.removeButton) = ((int)amount, CurrencyPanel.ConvertCurrencyEnum(currency), remove);
        });
    }
}
