namespace Nimbo.UI;

/// <summary>The store's price button, with a badge for a discount.</summary>
public sealed class StorePurchaseButton : PurchaseButton
{
    [Authored]
    public SceneObject DiscountObject = null!;

    [Authored]
    public TextLabel DiscountLabel = null!;

    [Authored]
    public Image bg = null!;
    public Sprite? boosterButtonSprite;
    public Sprite? goldButtonSprite;
    public Sprite? greenButtonSprite;

    public override void Display(string code, int value, Action<string, int>? onPress)
    {
        base.Display(code, value, onPress);
        DiscountObject.SetActive(false);
        SetContentAligment(TextAlignment.Middle);
    }

    public void DrawDicount(int percent)
    {
        DiscountObject.SetActive(true);
        DiscountLabel.Say(TextUtils.GetDiscountText(percent));
        SetContentAligment(TextAlignment.Right);
    }

    public void SetPurchaseActivity(bool active) => SetActivity(active);

    public void SetContentAligment(TextAlignment alignment) =>
        GetComponentInChildren<HorizontalLayout>(includeInactive: true)!.Alignment = alignment;

    /// <summary>Adds a button. The caller sets its size.</summary>
    public static StorePurchaseButton Add(Component parent, string name = "Price", ButtonStyle style = ButtonStyle.Accent)
    {
        var button = Kit.Button(parent, "", style, name: name);
        var row = button.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!;
        var icon = Kit.Icon(row, Icons.Coin, 36f, Color.White).Named("Currency");
        var value = Kit.Text(row, "0", Sizes.Body, "Value", isBold: true);
        value.Wraps = false;
        value.HasEvenDigits = true;
        var badge = Kit.Badge(button, "0%", Palette.Good);
        (badge.Color, badge.MinFontSize) = (Palette.BackLow, 13f); // Small enough for long translations, such as "%20 indirim".
        var plate = ((RectTransform)badge.Transform.Parent!).Sized(98f, 34f).At(0f, 0.5f, 8f);
        return button.SceneObject.AddComponent<StorePurchaseButton>(b =>
        {
            b.CurrencyIcon = icon;
            b.CurrencyValue = value;
            b.DiscountObject = plate.Hidden().SceneObject;
            b.DiscountLabel = badge;
            b.bg = button.GetComponent<Image>()!;
        });
    }
}
