using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>What kind of thing a level, a day or a task gives, told by the reward's id: "eng21_x3", "dress_2_m_x1", "car2", "GD".</summary>
public readonly record struct RewardFamily(RewardFamily.Kind Family, string Item, string Count)
{
    public enum Kind
    {
        Currency,
        Upgrade,
        Part,
        Clothes,
        Car,
    }

    /// <summary>The first family that fits is the right one.</summary>
    public static RewardFamily Of(string id)
    {
        if (SimpleIcon.IsUpgrade(id))
            return Cut(Kind.Upgrade, id.IndexOf('_'));
        if (SimpleIcon.IsPart(id))
            return Cut(Kind.Part, id.IndexOf('_'));
        if (SimpleIcon.IsClothing(id))
            return Cut(Kind.Clothes, id.LastIndexOf('_'));
        return new(id.Contains("car") ? Kind.Car : Kind.Currency, id, "");

        RewardFamily Cut(Kind kind, int at) => at < 0 ? new(kind, id, "") : new(kind, id[..at], id[(at + 1)..].Split('_')[0]);
    }

    /// <summary>What stands for it in words and as a picture.</summary>
    public (Phrase Name, Sprite? Icon, Color Color) Describe()
    {
        if (Family == Kind.Currency)
            return Item switch
            {
                "CR" => ("CASH", Icons.Cash, Palette.Cash),
                "GD" => ("GOLD", Icons.Coin, Palette.Gold),
                _ => ("UNIQUE", Icons.Gem, Palette.Gem),
            };
        var found = NimboModule.Get<NimboItemsModule>().GetFromCache(Item);
        return (found?.DisplayName ?? Item, NimboScriptable.Get<ItemsIcons>().GetSprite(Item), Palette.Text);
    }
}
