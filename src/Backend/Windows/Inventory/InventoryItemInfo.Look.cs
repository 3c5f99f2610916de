namespace Nimbo.UI;

public sealed partial class InventoryItemInfo
{
    const float Width = 1240f;
    const float NarrowSide = 520f;

    internal static void Build(RectTransform root)
    {
        const float height = 820f;
        const float left = NarrowSide;
        var page = Kit.Page(root, " ", Width, height);
        var side = Kit.Column(page.Content, "Thing", 12f);
        (side.RectOf().AnchorMin, side.RectOf().AnchorMax) = (new(0f, 0f), new(0f, 1f));
        (side.RectOf().OffsetMin, side.RectOf().OffsetMax) = (new(36f, 120f), new(left, 0f));
        var frame = Kit.Card(side, "Picture").Sized(0f, 320f).Growing();
        var icon = Kit.Icon(frame, Icons.Gift, 300f, Color.White).Filling(20f, 10f, 20f, 10f).Named("Icon");
        var description = Kit.Text(side, "", Sizes.Body, "Description", color: Palette.Muted);
        var (level, levelText) = Line("Level");
        var (count, countText) = Line("Uses left");
        var (time, timeText) = Line("Time left");
        timeText.Sized(260f, 38f).SceneObject.AddComponent<CountdownLabel>();
        var data = Kit.Text(side, "", Sizes.Caption, "Figures");

        var panels = Kit.Area(page.Content, "Panels").Filling(left + 30f, 120f, 36f, 0f);
        var (recipe, upgrade) = (RecipeDependencyDrawer.Add(panels), ItemUpgradeDrawer.Add(panels));
        var buttons = Kit.Row(page.Content, "Buttons", 16f).Sized(Width - 72f, 80f).At(0.5f, 0f, 0f, 24f);
        buttons.Alignment = TextAlignment.Right;
        var throwOut = Kit.Button(buttons, "Throw away", ButtonStyle.Quiet, Icons.Trash);
        var info = root.SceneObject.AddComponent<InventoryItemInfo>(i =>
        {
            i.Name = page.Title;
            i.Description = description;
            i.CustomData = data;
            i.Icon = icon;
            i.CountContainer = count;
            i.Count = countText;
            i.UpgradeLevelContainer = level;
            i.UpgradeLevel = levelText;
            i.TimeContainer = time;
            i.TimeLeft = timeText;
            i.RecipeContainer = recipe;
            i.UpgradeContainer = upgrade;
            i.Side = side.RectOf();
            (i.ThrowButton, i.UnEquipButton) = (throwOut, Kit.Button(buttons, "Unequip"));
            (i.ConsumeButton, i.UpgradeButton) = (Kit.Button(buttons, "Use"), Kit.Button(buttons, "Upgrade", ButtonStyle.Accent));
            i.EquipButton = Kit.Button(buttons, "Equip", ButtonStyle.Accent);
        });
        page.Back.Calls(info, nameof(ClickClose));
        info.EquipButton.Calls(info, nameof(ClickEquip)).AsMain();
        info.UnEquipButton.Calls(info, nameof(ClickUnequip));
        info.ConsumeButton.Calls(info, nameof(ClickConsume));
        info.ThrowButton.Calls(info, nameof(ClickThowOut));
        info.UpgradeButton.Calls(info, nameof(ClickUpgrade));

        (SceneObject Line, TextLabel Value) Line(string text)
        {
            var line = Kit.Row(side, text, 14f).Sized(0f, 40f);
            line.FillsAcross = false;
            Kit.Text(line, text, Sizes.Body, color: Palette.Muted).Wraps = false;
            return (line.SceneObject, Kit.Text(line, "", Sizes.Body, "Value", isBold: true).Sized(90f, 38f));
        }
    }
}
