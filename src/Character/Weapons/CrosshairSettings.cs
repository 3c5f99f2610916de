namespace ZarnCharacter;

/// <summary>The mark in the middle of the picture while this gun is aimed.</summary>
public sealed class CrosshairSettings
{
    public Sprite? Sprite;
    public float Scale = 1f;
}
