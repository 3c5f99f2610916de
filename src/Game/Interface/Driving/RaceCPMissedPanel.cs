using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>Counts down until the car is put back before a missed checkpoint.</summary>
public partial class RaceCPMissedPanel : UIBasePanel
{
    public virtual void Init() { }
}
