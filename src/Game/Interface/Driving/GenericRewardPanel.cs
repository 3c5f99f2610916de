namespace ZarnStudios;

/// <summary>What a finished run has brought.</summary>
public partial class GenericRewardPanel : UISubPanel
{
    public virtual void InitRace() { }
    public virtual void InitCalendar() { }
    /// <summary>The rewards of each kind of run, and the way on.</summary>
    public virtual void HideParts() { }
}
