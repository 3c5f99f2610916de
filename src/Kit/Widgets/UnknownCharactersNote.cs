namespace ZarnKit;

/// <summary>
/// Covers an input field for a moment when the player has typed characters that the game can't show, such as Arabic or Chinese ones.
/// </summary>
public sealed class UnknownCharactersNote : Component
{
    const int ShownMilliseconds = 2500;

    [Authored]
    public InputField Field = null!;

    [Authored]
    public SceneObject Note = null!;

    [Runtime]
    int latest;

    protected override void OnEnabled()
    {
        Hear(Field.OnUnknownCharacters, Show);
        Note.SetActive(false);
    }

    async void Show()
    {
        var current = ++latest;
        Note.SetActive(true);
        await Delay.Milliseconds(ShownMilliseconds, this);
        if (current == latest)
            Note.SetActive(false);
    }

    public static void Add(InputField field)
    {
        var ground = Kit.Fill(field, "Unknown characters", Palette.Sunk, Sizes.Radius).FillingAll(2f);
        ground.CatchesPointer = false;
        var text = Kit.Text(ground, "The game can't show these characters.", Sizes.Body, "Reason", color: Palette.Accent)
            .Filling(20f, 0f, 8f, 0f);
        text.Wraps = false;
        text.MinFontSize = 13f;
        field.SceneObject.AddComponent<UnknownCharactersNote>(n => (n.Field, n.Note) = (field, ground.Hidden().SceneObject));
    }
}
