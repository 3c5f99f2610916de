namespace ZarnStudios.UIBase;

/// <summary>A panel that is kept for the next time.</summary>
public sealed class UIPool
{
    public string assetGUID = "";
    public int priorty;
    public UIBasePanel? panel;

    /// <summary>Stays when all are hidden, and always lies in front.</summary>
    public bool isInfinite;
}
