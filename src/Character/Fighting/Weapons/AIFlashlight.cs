namespace ZarnCharacter;

/// <summary>Lights up dark places, with the lamp on the gun or else with a flashlight.</summary>
public sealed class AIFlashlight : AIItemBase
{
    [Runtime]
    int darkZones;

    [Runtime]
    bool isLit;

    public void OnEnterDarkness(DarkZone zone)
    {
        if (++darkZones == 1)
            Message("OnNeedLight");
    }

    public void OnLeaveDarkness(DarkZone zone)
    {
        if (darkZones > 0 && --darkZones == 0)
            Message("OnDontNeedLight");
    }

    public void ToTakeFlashlight() => Equip(ToolType.flashlight);

    public void ToHideFlashlight()
    {
        isLit = false;
        Unequip(ToolType.flashlight);
    }

    public void ToLight()
    {
        if (!HasLampOnGun)
            ToTakeFlashlight();
        isLit = true;
    }

    public void ToTurnOnLight() => isLit = true;

    public void ToUnlight() => isLit = false;

    bool HasLampOnGun => Motor is { IsEquipped: true } motor && motor.Weapon.RightItem.Alive()?.GetComponent<GunLamp>() is not null;

    protected override void Think()
    {
        if (Motor is not { } motor)
            return;
        if (motor.EquippedWeapon.Flashlight is not null)
        {
            if (isLit)
                motor.InputUseTool(isAlternate: false);
        }
        else if (isLit && motor.EquippedWeapon.RightItem.Alive()?.GetComponent<GunLamp>() is { } lamp)
            lamp.Shine();
    }
}
