using Nimbo;

namespace ZarnStudios;

public sealed partial class UpgradePanel
{
    const float Width = 880f;
    const float TabHeight = 150f;
    const float Gap = 14f;
    const float Margin = 30f;
    const float PartWidth = (Width - 3f * Margin) / 2f;
    const float PaneHeight = 690f;

    public static UpgradePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Upgrade");
        const float top = Sizes.TopBarHeight + 24f;
        var tabs = Kit.Row(page, "Parts", Gap).Sized(Width, TabHeight).At(0f, 1f, Sizes.Edge, -top).SlidingIn();
        tabs.FillsAcross = false;
        var pane = Kit.Glass(page, "Part").Sized(Width, PaneHeight).At(0f, 1f, Sizes.Edge, -top - TabHeight - Gap).SlidingIn();
        return page.SceneObject.AddComponent<UpgradePanel>(p =>
        {
            var width = (Width - Gap * (UpgradePart.All.Length - 1)) / UpgradePart.All.Length;
            p.categories = [.. UpgradePart.All.Select(part => UpgradeCategoryButton.Add(tabs, part, width))];
            p.BuildFigures(pane);
            p.BuildPart(pane);
        });
    }

    void BuildFigures(Component pane)
    {
        var column = Kit.Column(pane, "Car", 20f).Sized(PartWidth, PaneHeight - 2f * Margin).At(0f, 1f, Margin, -Margin);
        var rating = Kit.Area(column, "Rating").Sized(PartWidth, 76f);
        classBadge = ClassBadge.Add(rating).At(0f, 0.5f);
        Kit.Text(rating, "PP", Sizes.Body, "Unit", isBold: true, color: Palette.Muted).Sized(50f, 40f).At(0f, 0.5f, 76f);
        var points = Kit.Text(rating, "", 56f, "Rating", isBold: true).Sized(150f, 70f).At(0f, 0.5f, 124f);
        points.Wraps = false;
        points.HasEvenDigits = true;
        ppText = points.SceneObject.AddComponent<RollingNumber>();
        afterPPText = Kit.Text(rating, "", Sizes.Heading, "Gain", isBold: true, color: Palette.Good, alignment: TextAlignment.Right)
            .Sized(110f, 46f)
            .At(1f, 0.5f);
        power = StatBar.Add(column, "POWER", PartWidth);
        torque = StatBar.Add(column, "TORQUE", PartWidth);
        handling = StatBar.Add(column, "HANDLING", PartWidth);
        nitro = StatBar.Add(column, "NITRO", PartWidth);
    }

    void BuildPart(Component pane)
    {
        var side = Kit.Area(pane, "Next level").Sized(PartWidth, PaneHeight - 2f * Margin).At(1f, 1f, -Margin, -Margin);
        _categoryText = Kit.Text(side, "ENGINE", Sizes.Heading, "Title", isBold: true, frame: "<i>{0}</i>")
            .Sized(PartWidth - 130f, 46f)
            .At(0f, 1f);
        _categoryText.Wraps = false;
        _categoryText.MinFontSize = 20f;
        _categoryLvlText = Kit.Text(side, "", Sizes.Caption, "Level", isBold: true, color: Palette.Muted, alignment: TextAlignment.Right)
            .Sized(130f, 36f)
            .At(1f, 1f, 0f, -6f);

        var next = Kit.Area(side, "Offer").Filling(0f, 0f, 0f, 60f);
        _itemPrefabRoot = Kit.Column(next, "Resources", 10f).Sized(PartWidth, 290f).At(0f, 1f).RectOf();
        storeButton = Kit.Button(next, "BUY PARTS", icon: Icons.Cart, name: "Store of parts").Sized(PartWidth, 64f).At(0f, 0f, 0f, 200f);
        (_upgradeButton, upgradePrice) = AddOffer(next, "UPGRADE", "Upgrade part", ButtonStyle.Accent, 96f);
        (_instantUPGButton, instantPrice) = AddOffer(next, "INSTANT", "Instant upgrade", ButtonStyle.Normal, 0f);

        var done = Kit.Column(side, "Highest level", Sizes.Gap).Sized(PartWidth, 200f).At(0.5f, 0.5f);
        done.FillsAcross = false;
        done.Alignment = TextAlignment.Middle;
        Kit.Icon(done, Icons.Crown, 84f, Palette.Gold);
        Kit.Text(done, "MAX LEVEL", Sizes.Heading, isBold: true, color: Palette.Gold, alignment: TextAlignment.Middle);
        notMaxImage = next.Hidden().SceneObject;
        maxImage = done.Hidden().SceneObject;
        waiting = Kit.Spinner(side).At(0.5f, 0.5f).SceneObject;
    }

    static (Button, PriceTag) AddOffer(Component area, string text, string name, ButtonStyle style, float y)
    {
        var button = Kit.Button(area, text, style, name: name).Sized(PartWidth, 84f).At(0f, 0f, 0f, y);
        button.SceneObject.AddComponent<CanvasGroup>();
        if (style == ButtonStyle.Accent)
            button.AsMain();
        var row = button.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!;
        row.Spacing = 26f;
        return (button, PriceTag.Add(row, Sizes.Body));
    }
}
