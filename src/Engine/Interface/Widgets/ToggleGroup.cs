namespace ZarnEngine;

/// <summary>Allows at most one of its toggles to be on.</summary>
public sealed class ToggleGroup : Component
{
    [Runtime]
    readonly List<Toggle> toggles = [];

    /// <summary>Whether the toggle that is on can be switched off.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? Current => toggles.Find(static t => t.IsOn);

    internal void Add(Toggle toggle)
    {
        if (!toggles.Contains(toggle))
            toggles.Add(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool KeepsOn(Toggle toggle) => !AllowsNone && toggle.IsOn && !toggles.Exists(t => t.IsOn && !ReferenceEquals(t, toggle));

    internal void SwitchOffOthers(Toggle chosen, bool isSilent)
    {
        foreach (var toggle in toggles.ToArray())
        {
            if (ReferenceEquals(toggle, chosen) || !toggle.IsOn)
                continue;
            if (isSilent)
                toggle.SetSilently(false);
            else
                toggle.IsOn = false;
        }
    }
}
