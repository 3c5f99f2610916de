using ZarnEngine;

namespace ZarnStudios;

/// <summary>Keeps the label on its object in the player's language.</summary>
public sealed class LocalizedText : Component
{
    [Authored] public string Term = "";

    protected override void OnEnabled()
    {
        Localization.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Localization.Changed -= Refresh;

    void Refresh() => GetComponent<TextLabel>()!.Text = Localization.Text(Term);
}
