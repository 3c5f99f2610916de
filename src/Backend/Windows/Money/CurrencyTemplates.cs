namespace Nimbo.UI;

/// <summary>The look of the money bar.</summary>
public static class CurrencyTemplates
{
    /// <summary>Sorting order above the pages and the lobby's top bar, below the windows.</summary>
    internal const int CanvasOrder = 21;

    /// <summary>Sorting order above the windows, below the game's notices.</summary>
    internal const int ForwardOrder = 31;

    /// <summary>Space at the right for the buttons of the lobby's top bar.</summary>
    const float RightRoom = 176f;

    const float Height = 56f;

    public static CurrencyPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            CurrencyPanel = scenes.MakeWindowTemplate("Money", BuildPanel),
            CurrencyItem = scenes.MakeWindowTemplate("Currency", BuildItem),
        };
    }

    static void BuildPanel(RectTransform root)
    {
        root.SceneObject.AddComponent<Canvas>(c => (c.SortingOrder, c.IsBar) = (CanvasOrder, true));
        root.SceneObject.AddComponent<CanvasGroup>();
        var row = Kit.Row(root, "Amounts", 12f)
            .Sized(900f, Height)
            .At(1f, 1f, -Sizes.Edge - RightRoom, -(Sizes.TopBarHeight - Height) / 2f);
        row.Alignment = TextAlignment.Right;
        root.SceneObject.AddComponent<CurrencyPanel>(p => p.Root = row.Transform);
    }

    static void BuildItem(RectTransform root)
    {
        var ground = root.SceneObject.AddComponent<Image>(i => (i.Color, i.CornerRadius) = (Palette.BackLow with { A = 0.55f }, Height));
        var row = root.SceneObject.AddComponent<HorizontalLayout>(l =>
        {
            l.Spacing = 10f;
            l.Padding = new(10f, 0f, 22f, 0f);
            l.Alignment = TextAlignment.Left;
            l.FillsAcross = false;
        });
        root.SceneObject.AddComponent<ContentFitter>(f => (f.FitsWidth, f.FitsHeight) = (true, false));
        var icon = Kit.Icon(row, Icons.Coin, 40f, Color.White).Named("Icon");
        var value = Kit.Text(row, "", Sizes.Body, "Value", isBold: true);
        value.HasEvenDigits = true;
        value.Wraps = false;
        value.SceneObject.AddComponent<RollingNumber>();
        var time = Kit.Caption(row, "00:00", "Time");
        time.HasEvenDigits = true;
        var timer = time.SceneObject.AddComponent<CurrencyRechargeTimer>(t => t.TimerLabel = time).Hidden();
        var item = root.SceneObject.AddComponent<CurrencyItem>(i =>
        {
            i.ValueTitle = value;
            i.IconImage = icon;
            i.Timer = timer;
            i.BGImage = ground;
        });
        Kit.Clickable(ground).Calls(item, nameof(CurrencyItem.ShowCurrenciesWindow));
    }
}
