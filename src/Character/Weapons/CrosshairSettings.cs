namespace ZarnCharacter;

/// <summary>A gun's own crosshair, which replaces the usual one.</summary>
public sealed class CrosshairSettings
{
    public Sprite? Sprite;
    public float Scale = 1f;
}
