namespace ZarnEngine;

/// <summary>Makes its object as large as its content prefers: a text, or what a layout group places.</summary>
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
