namespace ZarnCharacter;

/// <summary>Crosshair while this gun is aimed.</summary>
public sealed class CrosshairSettings
{
    public Sprite? Sprite;
    public float Scale = 1f;
}
