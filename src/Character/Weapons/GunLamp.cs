namespace ZarnCharacter;

/// <summary>A light below the barrel. It is on in each frame in which <see cref="Shine"/> was called.</summary>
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
