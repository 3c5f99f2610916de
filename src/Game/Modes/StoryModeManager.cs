namespace ZarnStudios;

/// <summary>Story missions.</summary>
public partial class StoryModeManager : Component
{
    public static StoryModeManager? Instance;

    /// <summary>The mission being played, and its difficulty.</summary>
    public int tmpStoryIndex, tmpStoryDiff;
}
