namespace ZarnEngine;

/// <summary>Resizes its object to the preferred size of its text or layout group.</summary>
public sealed class ContentFitter : Component
{
    public bool FitsWidth
    {
        get;
        set => Change(ref field, value);
    }

    public bool FitsHeight
    {
        get;
        set => Change(ref field, value);
    } = true;

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;

    void Change<T>(ref T field, T value)
    {
        if (Property.Change(ref field, value))
            MarkChanged();
    }

    void MarkChanged() => Arrangement.MarkChanged(Transform as RectTransform);

    protected internal override void OnEnabled() => MarkChanged();
}
