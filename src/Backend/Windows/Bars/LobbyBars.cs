namespace Nimbo;

/// <summary>What stands over the lobby.</summary>
public static class LobbyBars
{
    /// <summary>The top bar's buttons lie to the right of the money.</summary>
    const float ButtonsWidth = 140f;

    /// <summary>The game's own top bar shows the player.</summary>
    public static ProfilePrefabs MakeProfile() => new() { ProfileIcon = Game.Current.Scenes.MakeWindowTemplate("Profile", static _ => { }) };

    public static CurrencyPrefabs MakeCurrency() => new()
    {
        CurrencyPanel = Game.Current.Scenes.MakeWindowTemplate("Money", root =>
        {
            root.Pin(new(1f, 1f), new(-Sizes.Edge - ButtonsWidth, -22f), new(800f, 60f));
            var row = Kit.Row(root, "Amounts").Filling();
            row.Alignment = TextAlignment.Right;
            var gold = Kit.Amount(row, Icons.Coin, Palette.Gold, "0", "GD");
            var cash = Kit.Amount(row, Icons.Cash, Palette.Cash, "0", "CR");
            var gems = Kit.Amount(row, Icons.Gem, Palette.Gem, "0", "UQ");
            root.SceneObject.AddComponent<MoneyBar>(b => b.Labels = [gold, cash, gems]);
        }),
    };
}
