namespace ZarnKit;

/// <summary>Keeps the label on its object in the player's language, as long as nobody else writes to it.</summary>
public sealed class LocalizedText : Component
{
    [Authored] public string Term = "";
    /// <summary>What stands around the text: "&lt;i&gt;{0}&lt;/i&gt;".</summary>
    public string Frame = "{0}";

    string shown = "";

    protected override void OnCreated()
    {
        if (shown.Length == 0) shown = GetComponent<TextLabel>()!.Text;
    }

    protected override void OnEnabled()
    {
        Hear(Localization.Changed, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var label = GetComponent<TextLabel>()!;
        if (label.Text == shown) label.Text = shown = string.Format(Frame, Localization.Text(Term));
    }
}
