namespace ZarnStudios;

/// <summary>The end of a parking level.</summary>
public partial class ParkLastPanel : UISubPanel
{
    public virtual void Init(bool win) { }
}
