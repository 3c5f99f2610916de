namespace ZarnStudios;

/// <summary>Looks at the part of the car that a category changes. Its object is on while the category is open.</summary>
public sealed class CustomizeCategoryCamera : Component
{
    public string Category = "";

    [Authored]
    public VirtualCamera Camera = null!;
}
