namespace ZarnTrials;

/// <summary>The look of the lobby's pages: photo cards over a dimmed garage.</summary>
static class CardsScene
{
    public static readonly SceneDefinition Definition = new("cards", Build);

    static void Build()
    {
        HallScenes.Garage.Build();
        var canvas = Kit.Canvas("Cards", order: 1);
        var page = Kit.Dimming(canvas);
        Kit.TopBar(page, "CAREER", out _);
        var cards = Kit.Row(page, "Modes", Sizes.WideGap).Sized(1824f, 560f).At(0.5f, 0.5f).SlidingIn();
        (string Photo, string Title, string Detail, bool IsLocked)[] modes =
        [
            ("career-racing", "RACING", "12 races, 8 won", false),
            ("career-parking", "PARKING", "Level 4 of 10", false),
            ("career-story", "STORY", "", true),
        ];
        var all = new List<PhotoCard>();
        foreach (var mode in modes)
        {
            var card = Kit.PhotoCard(cards, mode.Photo, mode.Title, mode.Detail).Growing();
            card.IsLocked = mode.IsLocked;
            if (mode.Title == "RACING")
                Kit.Badge(card.Corner, "NEW");
            all.Add(card);
            card.Button.Calls(() => all.ForEach(one => one.IsSelected = ReferenceEquals(one, card)));
        }
        all[0].IsSelected = true;
        Kit.Button(page, "START", ButtonStyle.Accent, Icons.Flag).Sized(400f, 100f).At(1f, 0f, -Sizes.Edge, Sizes.Edge);
    }
}
