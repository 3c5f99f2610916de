namespace ZarnStudios;

/// <summary>The result of a race.</summary>
public partial class RaceFinishedPanel : UISubPanel;
