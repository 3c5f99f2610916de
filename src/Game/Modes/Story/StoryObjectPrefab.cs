namespace ZarnStudios;

/// <summary>A mission's place in the world, with what it pays. It stands from the moment it is entered until the player leaves.</summary>
public sealed partial class StoryObjectPrefab : Component
{
    [Authored]
    public StoryClass storyClass = new();
}
