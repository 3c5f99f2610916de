namespace ZarnStudios;

/// <summary>The result of a race.</summary>
public partial class RaceFinishedPanel : UISubPanel
{
    public readonly record struct RaceFinish(string lvlStr, string placeStr, string timeStr);

    public virtual void Init(RaceFinish result) { }
}
