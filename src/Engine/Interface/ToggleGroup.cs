namespace ZarnEngine;

/// <summary>At most one of its toggles is on.</summary>
public sealed class ToggleGroup : Component
{
    public bool AllowsNone { get; set; }
}
