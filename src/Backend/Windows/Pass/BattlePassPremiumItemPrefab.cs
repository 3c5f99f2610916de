namespace Nimbo.UI;

/// <summary>One of the premium rewards that a ticket unlocks.</summary>
public sealed class BattlePassPremiumItemPrefab : Component
{
    [Authored]
    public Image iconImage = null!;

    [Authored]
    public TextLabel valueText = null!;

    public void Init(Sprite? sprite, string? str = null)
    {
        iconImage.Sprite = sprite;
        iconImage.Enabled = sprite;
        if (str is not null)
            valueText.Say(str);
    }

    /// <summary>Adds a hidden tile, which is the template for all rewards.</summary>
    internal static BattlePassPremiumItemPrefab Add(Component parent)
    {
        const float size = 164f;
        var tile = Kit.Fill(parent, "Premium reward", Palette.Sunk with { A = 0.6f }, Sizes.Radius).Sized(size, size);
        var icon = Kit.Icon(tile, Icons.Gift, 96f, Color.White).At(0.5f, 1f, 0f, -14f).Named("Icon");
        var name = Kit.Text(tile, "", 20f, "Name", isBold: true, alignment: TextAlignment.Middle)
            .Sized(size - 12f, 30f)
            .At(0.5f, 0f, 0f, 4f);
        name.MinFontSize = 13f;
        name.InTwoLines(20f, 44f);
        return tile.SceneObject.AddComponent<BattlePassPremiumItemPrefab>(p => (p.iconImage, p.valueText) = (icon, name)).Hidden();
    }
}
