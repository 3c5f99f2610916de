using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class RewardCard
{
    /// <summary>Shows a new level, and the rewards that came with it.</summary>
    public void ShowLevel(int level, RewardObject gifts)
    {
        const float gap = 8f;
        const float height = 40f;
        countText.Say("LEVEL {0}", level);
        iconImage.Sprite = Icons.Crown;
        iconImage.Color = Palette.Gold;
        Ground.Color = Color.Lerp(Palette.Gold, Palette.BackLow, 0.35f);
        var things = (gifts.BundledItems ?? []).CountBy(static id => id).ToList();
        if (things is [var (id, count), ..])
        {
            iconImage.ShowItem(id);
            nameText.Say("{0} × {1}", count, (Phrase)(NimboModule.Get<NimboItemsModule>().GetFromCache(id)?.DisplayName ?? ""));
        }
        // Above the item's name, or in the name's position if there is no item.
        var money = Kit.Row(Ground, "Money", gap).Sized(Width - 30f, height).At(0.5f, 0f, 0f, things.Count > 0 ? 124f : 84f);
        money.FillsAcross = false;
        money.Alignment = TextAlignment.Middle;
        foreach (var (code, amount) in gifts.BundledVirtualCurrencies ?? [])
        {
            Kit.Icon(money, NimboScriptable.Get<CurrencyIcons>().GetSprite(code)!, 30f, Color.White);
            Kit.Text(money, amount.Localized(), Sizes.Body, code, isBold: true).Wraps = false;
        }
    }
}
