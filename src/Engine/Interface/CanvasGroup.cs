namespace ZarnEngine;

/// <summary>Controls the opacity and input of its object and all descendants. Nested opacities multiply.</summary>
public sealed class CanvasGroup : Component
{
    public float Opacity
    {
        get;
        set => Change(ref field, value);
    } = 1f;

    public bool Interactable
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>Whether the group's graphics block the pointer from whatever is behind them.</summary>
    public bool BlocksPointer
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>Returns a tween of the opacity, with this group as its target.</summary>
    public Tween Fade(float to, float duration) => Tween.Value(() => Opacity, v => Opacity = v, to, duration).For(this);

    /// <summary>Returns whether input is allowed by all groups on this object and its ancestors.</summary>
    internal static bool AllInteractable(Transform? transform) => FirstDisabled(transform) is null;

    internal static CanvasGroup? FirstDisabled(Transform? transform)
    {
        for (; transform is not null; transform = transform.Parent)
            if (transform.SceneObject.GetComponent<CanvasGroup>() is { Interactable: false, Enabled: true } group)
                return group;
        return null;
    }

    void Change<T>(ref T field, T value)
    {
        if (Property.Change(ref field, value))
            MarkChanged();
    }

    void MarkChanged() => (Transform as RectTransform)?.ShownBy?.MarkChanged();

    protected internal override void OnEnabled() => Canvas.Of(Transform)?.MarkChanged();

    protected internal override void OnDisabled() => MarkChanged();
}
