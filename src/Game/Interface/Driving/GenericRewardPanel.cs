namespace ZarnStudios;

/// <summary>What a finished run has brought.</summary>
public partial class GenericRewardPanel : UISubPanel;
