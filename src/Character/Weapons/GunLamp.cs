namespace ZarnCharacter;

/// <summary>A lamp below the barrel. It shines in each frame in which somebody asks for it.</summary>
[CallOrder(30)]
public sealed class GunLamp : Component
{
    [Authored]
    public Light Lamp = null!;

    [Runtime]
    bool isWanted;

    public void Shine() => isWanted = true;

    protected override void OnLateFrame()
    {
        Lamp.Enabled = isWanted;
        isWanted = false;
    }
}
