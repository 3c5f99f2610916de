namespace ZarnStudios;

/// <summary>A mission's objects in the world, and its rewards. They exist from entering the mission until the player leaves.</summary>
public sealed partial class StoryObjectPrefab : Component
{
    [Authored]
    public StoryClass storyClass = new();
}
