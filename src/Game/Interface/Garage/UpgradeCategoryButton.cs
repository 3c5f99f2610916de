using Nimbo;

namespace ZarnStudios;

/// <summary>The tab of a car part, which also shows the part's level.</summary>
public sealed class UpgradeCategoryButton : Component
{
    public string categorySTR = "";

    [Authored]
    public SceneObject selectedImage = null!;

    [Authored]
    public TextLabel valueText = null!;

    /// <summary>One bar for each level that can be bought.</summary>
    [Authored]
    public Image[] steps = [];

    protected override void OnEnabled() =>
        Hear(GetComponent<Button>()!.OnClick, () => Events.UILobby.UpgradeCategorySelected.Call(categorySTR));

    public void SetSelected(bool isSelected) => selectedImage.SetActive(isSelected);

    /// <param name="level">Starts at 0, but is shown to the player starting at 1.</param>
    public void SetValue(int level)
    {
        valueText.Say("Level {0}", level + 1);
        for (var i = 0; i < steps.Length; i++)
            steps[i].Color = i < level ? Palette.Accent : Palette.Sunk;
    }

    public static UpgradeCategoryButton Add(Component row, UpgradePart part, float width)
    {
        const float gap = 5f;
        const float margin = 16f;
        var glass = Kit.Glass(row, part.Name).Sized(width, 150f);
        glass.CornerRadius = Sizes.Radius;
        Kit.Icon(glass, part.Icon, 40f).At(0.5f, 1f, 0f, -14f);
        var title = Line(part.Name, 22f, -58f, Palette.Text);
        var level = Line("", 19f, -90f, Palette.Muted);
        title.IsBold = true;
        var steps = new Image[UpgradePart.MaxLevel];
        var stepWidth = (width - 2f * margin - gap * (steps.Length - 1)) / steps.Length;
        for (var i = 0; i < steps.Length; i++)
            steps[i] = Kit.Fill(glass, "Step", Palette.Sunk, 4f).Sized(stepWidth, 8f).At(0f, 0f, margin + i * (stepWidth + gap), 14f);
        var edge = Kit.Fill(glass, "Selected", Palette.Accent, Sizes.Radius + 2f).FillingAll(-2f);
        edge.OutlineWidth = 4f;
        edge.CatchesPointer = false;
        edge.Hidden();
        return Kit.Clickable(glass)
            .SceneObject.AddComponent<UpgradeCategoryButton>(b =>
            {
                b.categorySTR = part.Category;
                b.selectedImage = edge.SceneObject;
                b.valueText = level;
                b.steps = steps;
            });

        TextLabel Line(string text, float size, float y, Color color)
        {
            var label = Kit.Text(glass, text, size, color: color, alignment: TextAlignment.Middle)
                .Sized(width - 12f, 30f)
                .At(0.5f, 1f, 0f, y);
            label.Wraps = false;
            label.MinFontSize = 14f;
            return label;
        }
    }
}
