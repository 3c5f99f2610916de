namespace Nimbo.UI;

public sealed partial class BattlePassLevelTreeDrawer
{
    const float PrizeWidth = 330f;
    const float InfoHeight = 64f;

    /// <summary>Adds the row of levels. It fills its parent, except for the space of a button at the bottom.</summary>
    internal static BattlePassLevelTreeDrawer Add(Component parent, float bottom)
    {
        var area = Kit.Area(parent, "Levels").Filling(28f, bottom, 28f, 0f);
        var info = Kit.Row(area, "Info", 18f).Sized(0f, InfoHeight);
        (info.RectOf().AnchorMin, info.RectOf().AnchorMax, info.RectOf().Pivot) = (new(0f, 1f), new(1f, 1f), new(0.5f, 1f));
        (info.RectOf().SizeDelta, info.RectOf().AnchoredPosition, info.FillsAcross) = (new(0f, InfoHeight), default, false);
        var name = Words("Name", 34f, Palette.Text, 330f);
        var levelWord = Kit.Text(info, "Level", Sizes.Body, "Level word", color: Palette.Muted);
        var level = Words("Level", 34f, Palette.Accent, 70f);
        var description = Words("Description", Sizes.Caption, Palette.Muted, 500f);
        description.Growing();
        Kit.Icon(info, Icons.Clock, 28f, Palette.Muted);
        var timer = Words("Time left", Sizes.Body, Palette.Text, 270f);
        levelWord.Wraps = false;
        timer.HasEvenDigits = true;

        var road = Kit.RowList(area, "Road", 0f).Filling(0f, 0f, PrizeWidth + 20f, InfoHeight + 12f);
        var slots = road.Content!.GetComponent<HorizontalLayout>()!;
        slots.Padding = new(4f, 8f, Sizes.Margin, 8f);
        slots.FillsAcross = false; // In a tall window, the rewards would move away from the numbers.

        var prize = Kit.Fill(area, "Grand prize", Color.Parse("#6A4608"), Sizes.PanelRadius);
        prize.LowerColor = Color.Parse("#2A1B06");
        prize.CatchesPointer = false;
        (prize.RectOf().AnchorMin, prize.RectOf().AnchorMax, prize.RectOf().Pivot) = (new(1f, 0f), new(1f, 1f), new(1f, 0.5f));
        (prize.RectOf().OffsetMin, prize.RectOf().OffsetMax) = (new(-PrizeWidth, 0f), new(0f, -InfoHeight - 12f));
        prize.SceneObject.AddComponent<Mask>();
        var light = Kit.Icon(prize, Glows.Beams, 620f, Palette.Gold with { A = 0.35f }).At(0.5f, 0.5f).Named("Light");
        light.SceneObject.AddComponent<Spinning>(t => t.DegreesPerSecond = 6f);
        Kit.Text(
                prize,
                "GRAND PRIZE",
                32f,
                "Heading",
                isBold: true,
                color: Palette.Gold,
                alignment: TextAlignment.Middle,
                frame: "<i>{0}</i>"
            )
            .Sized(PrizeWidth - 24f, 44f)
            .At(0.5f, 1f, 0f, -22f);
        var place = Kit.Row(prize, "Rewards").Sized(PrizeDrawer.Width, 300f).At(0.5f, 0.5f);
        place.Alignment = TextAlignment.Middle;
        place.FillsAcross = false;
        return area.SceneObject.AddComponent<BattlePassLevelTreeDrawer>(d =>
        {
            d.DisplayName = name;
            d.Timer = timer.SceneObject.AddComponent<CountdownLabel>();
            d.Level = level;
            d.Description = description;
            d.Scroller = road.Rows<BattlePassScroller>(0);
            d.GrandPrize = prize.SceneObject.AddComponent<PrizeDrawer>(p => p.BundleRoot = place.Transform);
        });

        TextLabel Words(string called, float size, Color color, float width)
        {
            var label = Kit.Text(info, "", size, called, isBold: size > Sizes.Caption, color: color).Sized(width, 44f);
            label.Wraps = false;
            label.MinFontSize = 16f;
            return label;
        }
    }
}
