using Nimbo;

namespace ZarnStudios;

/// <summary>The player's level as a large number, and the progress to the next one.</summary>
public sealed class LevelHeader : Component
{
    [Authored]
    public TextLabel levelText = null!;

    [Authored]
    public TextLabel currentExpText = null!;

    [Authored]
    public TextLabel nextExpText = null!;

    [Authored]
    public Image levelFillBarImage = null!;

    public void Show(LevelInfo level)
    {
        levelText.Say("Lv {0}", level.CurrentLevel);
        currentExpText.Text = level.ExpOfCurrentLevel.Localized();
        nextExpText.Text = level.ReachMaxLevel ? "" : level.ExpStep.Localized();
        levelFillBarImage.FillAmount = level.LevelProgress();
    }

    public static LevelHeader Add(Component parent)
    {
        const float barX = 250f;
        var area = Kit.Area(parent, "Level").Sized(0f, 96f);
        var level = Kit.Text(area, "Lv {0}", 60f, "Level", isBold: true, frame: "<i>{0}</i>").Sized(barX - 40f, 76f).At(0f, 0.5f);
        level.Wraps = false;
        level.MinFontSize = 24f;
        var now = Kit.Text(area, "0", Sizes.Body, "Now", isBold: true).Sized(240f, 38f).At(0f, 0.5f, barX, 22f);
        var next = Kit.Text(area, "0", Sizes.Body, "Next", isBold: true, color: Palette.Muted, alignment: TextAlignment.Right)
            .Sized(240f, 38f)
            .At(1f, 0.5f, 0f, 22f);
        var fill = Kit.ProgressBar(area, 0f);
        var rail = fill.Transform.Parent!.GetComponent<RectTransform>()!;
        rail.AnchorMin = new(0f, 0.5f);
        rail.AnchorMax = new(1f, 0.5f);
        rail.OffsetMin = new(barX, -26f);
        rail.OffsetMax = new(0f, -8f);
        return area.SceneObject.AddComponent<LevelHeader>(h =>
        {
            h.levelText = level;
            h.currentExpText = now;
            h.nextExpText = next;
            h.levelFillBarImage = fill;
        });
    }
}
