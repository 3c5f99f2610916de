namespace ZarnEngine;

/// <summary>A widget that takes input: pointer, keyboard or gamepad.</summary>
public abstract class Selectable : Component
{
    public bool Interactable { get; set; } = true;
    /// <summary>What shows its state by a tint.</summary>
    public Graphic? TargetGraphic { get; set; }
    /// <summary>Its own switch and those of all groups above.</summary>
    public bool IsInteractable => Interactable && IsActiveAndEnabled;
}
