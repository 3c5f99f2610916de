namespace ZarnStudios.UIBase;

/// <summary>A panel that is kept for reuse.</summary>
public sealed class UIPool
{
    public string assetGUID = "";
    public int priorty;
    public UIBasePanel? panel;

    /// <summary>Whether the panel stays visible and in front when the other panels are hidden or replaced.</summary>
    public bool isInfinite;
}
