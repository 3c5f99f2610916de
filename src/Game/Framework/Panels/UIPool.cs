namespace ZarnStudios.UIBase;

/// <summary>A panel that is kept for reuse.</summary>
public sealed class UIPool
{
    public string assetGUID = "";
    public int priorty;
    public UIBasePanel? panel;

    /// <summary>Whether the panel stays visible when the others are hidden, and always in front of them.</summary>
    public bool isInfinite;
}
