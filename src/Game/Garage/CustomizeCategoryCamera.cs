namespace ZarnStudios;

/// <summary>Shows the part of the car that a category changes. Its object is active while the category is open.</summary>
public sealed class CustomizeCategoryCamera : Component
{
    public string Category = "";

    [Authored]
    public VirtualCamera Camera = null!;
}
