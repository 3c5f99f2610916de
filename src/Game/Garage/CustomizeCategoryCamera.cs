namespace ZarnStudios;

/// <summary>Shows what a category changes on the car or the character. Its object is active while the category is open.</summary>
public sealed class CustomizeCategoryCamera : Component
{
    public string Category = "";

    [Authored]
    public VirtualCamera Camera = null!;
}
