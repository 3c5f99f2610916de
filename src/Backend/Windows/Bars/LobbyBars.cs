namespace Nimbo;

/// <summary>What stands over the lobby: the player at the left, the money at the right.</summary>
public static class LobbyBars
{
    public static ProfilePrefabs MakeProfile() => new()
    {
        ProfileIcon = Game.Current.Scenes.MakeWindowTemplate("Profile", root =>
        {
            root.Pin(new(0f, 1f), new(Sizes.Edge, -Sizes.Edge), new(420f, 84f));
            Kit.Icon(root, Icons.Person, 64f).At(0f, 0.5f);
            var name = Kit.Heading(root, "", "Name").Sized(340f, 44f).At(0f, 1f, 84f, 0f);
            var level = Kit.Caption(root, "", "Level").Sized(340f, 30f).At(0f, 0f, 84f, 4f);
            root.SceneObject.AddComponent<ProfileBar>(b => (b.PlayerName, b.Level) = (name, level));
        }),
    };

    public static CurrencyPrefabs MakeCurrency() => new()
    {
        CurrencyPanel = Game.Current.Scenes.MakeWindowTemplate("Money", root =>
        {
            root.Pin(new(1f, 1f), new(-Sizes.Edge, -Sizes.Edge), new(800f, 60f));
            var row = Kit.Row(root, "Amounts").Filling();
            row.Alignment = TextAlignment.Right;
            var gold = Kit.Amount(row, Icons.Coin, Palette.Gold, "0", "GD");
            var cash = Kit.Amount(row, Icons.Cash, Palette.Cash, "0", "CR");
            var gems = Kit.Amount(row, Icons.Gem, Palette.Gem, "0", "UQ");
            root.SceneObject.AddComponent<MoneyBar>(b => b.Labels = [gold, cash, gems]);
        }),
    };
}
