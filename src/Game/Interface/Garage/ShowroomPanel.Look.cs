namespace ZarnStudios;

public sealed partial class ShowroomPanel
{
    const float SideWidth = 432f;
    const float FilterHeight = 56f;

    /// <param name="firstCar">Id of the car that is shown first.</param>
    public static ShowroomPanel Add(Component canvas, string firstCar)
    {
        // This button isn't part of the page, because it brings the hidden page back.
        var show = Kit.IconButton(canvas, Icons.Camera, "Show panels", ButtonStyle.Quiet).At(0.5f, 0f, 0f, Sizes.Edge).AsBack().Hidden();
        var page = LobbyLook.Page(canvas, "Showroom");
        var hide = Kit.IconButton(page, Icons.Camera, "Hide panels", ButtonStyle.Quiet).At(0.5f, 0f, 0f, Sizes.Edge);
        return page.SceneObject.AddComponent<ShowroomPanel>(p =>
        {
            p.itemID = firstCar;
            p.showUIButton = show;
            p.hideUIButton = hide;
            p.BuildCars(page);
            p.BuildChosen(page);
        });
    }

    void BuildCars(Component page)
    {
        const float top = Sizes.TopBarHeight + 16f;
        const float gap = 8f;
        string[] classes = ["D", "C", "B", "A", "S", "GT"];
        var filters = Kit.Row(page, "Classes", gap).Sized(SideWidth, FilterHeight).At(0f, 1f, Sizes.Edge, -top).SlidingIn();
        filters.FillsAcross = false;
        var width = (SideWidth - gap * (classes.Length - 1)) / classes.Length;
        filterButtons = [.. classes.Select(cls => ShowRoomFilterButton.Add(filters, cls, width))];

        var list = Kit.List(page, "Cars", 14f);
        var rect = list.RectOf();
        rect.AnchorMin = new(0f, 0f);
        rect.AnchorMax = new(0f, 1f);
        rect.Pivot = new(0f, 0.5f);
        rect.OffsetMin = new(Sizes.Edge - 8f, 0f);
        rect.OffsetMax = new(Sizes.Edge + SideWidth + 18f, -top - FilterHeight - 10f);
        list.Content!.GetComponent<LayoutGroup>()!.Padding = new(8f, Sizes.Edge, 18f, 8f);
        list.SlidingIn();
        cars = list;
        root = list.Content;
    }

    void BuildChosen(Component page)
    {
        const float width = 440f;
        const float margin = 28f;
        const float inner = width - 2f * margin;
        var side = Kit.Column(page, "Chosen", Sizes.Gap).Sized(width, 700f).At(1f, 0f, -Sizes.Edge, Sizes.Edge).SlidingIn(80f);
        side.SceneObject.AddComponent<ContentFitter>();
        side.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = -1f; // As tall as its content.
        var glass = Kit.Glass(side, "Car");
        var column = glass.SceneObject.AddComponent<VerticalLayout>(l => (l.Spacing, l.Padding) = (12f, new(margin, 22f, margin, 22f)));

        var heading = Kit.Area(column, "Heading").Sized(inner, 128f);
        carNameText = Kit.Text(heading, "", 38f, "Name", isBold: true).Sized(inner - 76f, 50f).At(0f, 1f);
        carNameText.Wraps = false;
        carNameText.MinFontSize = 22f;
        seriesNameText = Kit.Caption(heading, "", "Series").Sized(inner - 76f, 32f).At(0f, 1f, 0f, -50f);
        carLogoImage = Kit.Icon(heading, Icons.Car, 64f, Color.White).At(1f, 1f, 0f, -4f).Named("Logo");
        classBadge = ClassBadge.Add(heading).At(0f, 0f, 0f, 4f);
        ppText = Kit.Text(heading, "", Sizes.Caption, "Points", isBold: true, color: Palette.Muted).Sized(160f, 34f).At(0f, 0f, 72f, 4f);

        power = StatBar.Add(column, "POWER", inner);
        torque = StatBar.Add(column, "TORQUE", inner);
        nitro = StatBar.Add(column, "NITRO", inner);
        handling = StatBar.Add(column, "HANDLING", inner);
        Kit.Caption(column, "PP: the car's overall rating", "About points");

        var cost = Kit.Area(column, "Cost").Sized(inner, 48f);
        priceTag = PriceTag.Add(cost, 40f).Filling();
        var owned = Kit.Row(cost, "Owned", 12f).Filling();
        owned.FillsAcross = false;
        Kit.Icon(owned, Icons.Check, 34f, Palette.Good);
        Kit.Text(owned, "IN YOUR GARAGE", Sizes.Body, isBold: true, color: Palette.Good);
        priceArea = priceTag.SceneObject;
        ownedArea = owned.SceneObject;

        buyCarButton = Kit.Button(side, "BUY", ButtonStyle.Accent).Sized(width, 96f).AsMain();
        buyCarButton.SceneObject.AddComponent<CanvasGroup>();
    }
}
