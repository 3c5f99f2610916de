namespace ZarnEngine;

/// <summary>Sizes that a widget requests from its layout group, in canvas units. Negative values request nothing.</summary>
public sealed class LayoutElement : Component
{
    public float MinWidth
    {
        get;
        set => Change(ref field, value);
    } = -1f;

    public float MinHeight
    {
        get;
        set => Change(ref field, value);
    } = -1f;

    public float PreferredWidth
    {
        get;
        set => Change(ref field, value);
    } = -1f;

    public float PreferredHeight
    {
        get;
        set => Change(ref field, value);
    } = -1f;

    /// <summary>Share of the leftover width, relative to the shares of the other children.</summary>
    public float FlexibleWidth
    {
        get;
        set => Change(ref field, value);
    } = -1f;

    /// <summary>Share of the leftover height, relative to the shares of the other children.</summary>
    public float FlexibleHeight
    {
        get;
        set => Change(ref field, value);
    } = -1f;

    /// <summary>Whether the group leaves this widget where it is.</summary>
    public bool IsIgnored
    {
        get;
        set => Change(ref field, value);
    }

    internal float Min(int axis) => axis == 0 ? MinWidth : MinHeight;

    internal float Preferred(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    internal float Share(int axis) => axis == 0 ? FlexibleWidth : FlexibleHeight;

    void Change<T>(ref T field, T value)
    {
        if (Property.Change(ref field, value))
            Arrangement.MarkChanged(Transform as RectTransform);
    }

    protected internal override void OnEnabled() => Arrangement.MarkChanged(Transform as RectTransform);
}
