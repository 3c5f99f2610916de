namespace ZarnStudios;

/// <summary>
/// The layout that the lobby's pages share: cards on the left, the player's car on the right, and the next button below it.
/// </summary>
static class LobbyLook
{
    /// <summary>Width of the pages' left side. The rest belongs to the car.</summary>
    public const float SideWidth = Sizes.SideWidth;

    const int Columns = 2;
    const float ListMargins = 32f;

    /// <summary>Adds an empty page. The garage or the showroom stays visible behind it.</summary>
    public static RectTransform Page(Component canvas, string name)
    {
        var page = Kit.Area(canvas, name).Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        return page;
    }

    /// <summary>Adds a scrolling list with two cards per row. Add the cards to its content.</summary>
    public static ScrollView Cards(Component page, float cardHeight, float top = 0f)
    {
        const float gap = 20f;
        var list = Kit.GridList(page, (SideWidth - ListMargins - gap * (Columns - 1)) / Columns, cardHeight, "Cards", gap);
        var rect = list.RectOf();
        rect.AnchorMin = new(0f, 0f);
        rect.AnchorMax = new(0f, 1f);
        rect.Pivot = new(0f, 0.5f);
        rect.OffsetMin = new(Sizes.Edge - 8f, 0f);
        rect.OffsetMax = new(Sizes.Edge - 8f + SideWidth, -Sizes.TopBarHeight - 16f - top);
        list.Content!.GetComponent<LayoutGroup>()!.Padding = new(14f, Sizes.Edge, 18f, 14f);
        return list.SlidingIn();
    }

    /// <summary>Adds tabs along the upper edge of a side pane.</summary>
    public static Toggle[] Tabs(Component pane, params ReadOnlySpan<string> texts)
    {
        var tabs = Kit.Tabs(pane, texts);
        tabs[0]
            .Transform.Parent!.GetComponent<RectTransform>()!
            .Pin(new(0f, 1f), new(Sizes.Margin, -16f), new(SideWidth - 2f * Sizes.Margin, 68f));
        return tabs;
    }

    /// <summary>Adds the page's main button, at the lower right.</summary>
    public static Button NextButton(Component page, string text, string? name = null)
    {
        var button = Kit.Button(page, text, ButtonStyle.Accent, name: name)
            .Sized(420f, 104f)
            .At(1f, 0f, -Sizes.Edge, Sizes.Edge)
            .AsMain()
            .SlidingIn(80f);
        var label = button.GetComponentInChildren<TextLabel>(includeInactive: true)!;
        label.FontSize = 40f;
        label.GetComponent<LocalizedText>()!.Frame = "<i>{0}</i>";
        label.Say(text);
        return button;
    }
}
