namespace ZarnEngine;

/// <summary>Resizes its object to the preferred size of its text or layout group.</summary>
public sealed class ContentFitter : Component
{
    public bool FitsWidth
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    public bool FitsHeight
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = true;

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;

    void MarkChanged() => Arrangement.MarkChanged(Transform as RectTransform);

    protected internal override void OnEnabled() => MarkChanged();
}
