namespace ZarnEngine;

/// <summary>Opacity and input of everything on and below its object; nested opacities multiply.</summary>
public sealed class CanvasGroup : Component
{
    public float Opacity { get; set; } = 1f;
    public bool Interactable { get; set; } = true;
    /// <summary>Pointers don't reach what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>Has the group as its target.</summary>
    public Tween Fade(float to, float duration) => Tween.Value(() => Opacity, v => Opacity = v, to, duration).For(this);
}
