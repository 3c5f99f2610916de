namespace ZarnStudios;

/// <summary>The looks of the player's cars.</summary>
public sealed partial class CustomizationManager
{
    public enum CustomizationColorType { bodyColor = 0, rimColor = 1, windowColor = 2 }
}
