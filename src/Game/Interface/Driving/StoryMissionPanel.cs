namespace ZarnStudios;

/// <summary>Won or lost, over the picture: story missions and parking levels.</summary>
public partial class StoryMissionPanel : UISubPanel
{
    public virtual void Init(bool win) { }
}
