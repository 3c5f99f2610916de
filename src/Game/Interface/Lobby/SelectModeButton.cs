namespace ZarnStudios;

/// <summary>A large card, one of several to choose from.</summary>
public sealed class SelectModeButton : Component
{
    [Authored]
    public PhotoCard Card = null!;

    public void Init() => Card.IsSelected = false;

    public void Select() => Card.IsSelected = true;

    public static Button Add(Component parent, string photo, string title, string detail)
    {
        var card = Kit.PhotoCard(parent, photo, title, detail);
        card.SceneObject.AddComponent<SelectModeButton>(b => b.Card = card);
        return card.Button;
    }

    /// <summary>Marks the chosen card, and only that one.</summary>
    public static void Choose(Button chosen, params ReadOnlySpan<Button> all)
    {
        foreach (var button in all)
            button.GetComponent<SelectModeButton>()!.Init();
        chosen.GetComponent<SelectModeButton>()!.Select();
    }
}
