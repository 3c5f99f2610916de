namespace ZarnStudios;

/// <summary>All drivers of a race in the order in which they came in.</summary>
public partial class RaceLeaderBoardPanel : UISubPanel
{
    public virtual void Init() { }
}
