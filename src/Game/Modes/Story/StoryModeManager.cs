namespace ZarnStudios;

/// <summary>Story missions.</summary>
public partial class StoryModeManager : Component
{
    public static StoryModeManager? Instance;

    /// <summary>The mission being played, and its difficulty.</summary>
    public int tmpStoryIndex, tmpStoryDiff;
    /// <summary>The mission's clock, seconds.</summary>
    [Runtime] public float currentStoryTime;
    /// <summary>What the mission is made of.</summary>
    [Runtime] public StoryObjectPrefab? storyObjectPrefab;

    protected override void OnCreated() => Instance = this;
}
