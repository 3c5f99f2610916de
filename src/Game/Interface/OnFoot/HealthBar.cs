namespace ZarnStudios;

/// <summary>The health of a character, with their name if they have one.</summary>
public sealed class HealthBar : Component
{
    [Authored]
    public Image Fill = null!;

    [Authored]
    public TextLabel Label = null!;

    [Runtime]
    SceneObject? target;

    [Runtime]
    CharacterHealth? health;

    [Runtime]
    public SceneObject? Target
    {
        get => target;
        set
        {
            if (ReferenceEquals(target, value))
                return;
            (target, health) = (value, CharacterHealth.Get(value));
            Label.Text = value.Alive()?.GetComponent<ICharacterName>()?.CharacterName
                ?? value.Alive()?.GetComponent<Player>()?.playerName
                ?? "";
        }
    }

    public static HealthBar Add(Component parent, float width, float height, Color color)
    {
        var rail = Kit.Fill(parent, "Health", Palette.BackLow with { A = 0.75f }, height / 2f).Sized(width, height);
        var fill = Kit.Fill(rail, "Fill", color, height / 2f).FillingAll(2f);
        fill.Fill = ImageFill.Horizontal;
        rail.CatchesPointer = false;
        fill.CatchesPointer = false;
        var label = Kit.Text(rail, "", Sizes.Caption, "Name", isBold: true).Sized(width, 30f).At(0f, 1f, 0f, 34f);
        label.ReadsMarkup = false;
        label.Wraps = false;
        label.ShadowColor = Palette.BackLow;
        return rail.SceneObject.AddComponent<HealthBar>(b => (b.Fill, b.Label) = (fill, label));
    }

    protected override void OnLateFrame()
    {
        if (health)
            Fill.FillAmount = health.Health / health.MaxHealth;
    }
}
