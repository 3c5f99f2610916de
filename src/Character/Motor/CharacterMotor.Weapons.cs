namespace ZarnCharacter;

/// <remarks>Drawing weapons and putting them away.</remarks>
public sealed partial class CharacterMotor
{
    [Runtime]
    internal readonly TimedAction Equipping = new(0.35f);

    [Runtime]
    internal readonly TimedAction Unequipping = new(0.3f);

    [Runtime]
    WeaponDescription equippedWeapon;

    [Runtime]
    WeaponDescription equippingWeapon;

    WeaponDescription WantedWeapon => IsEquipped ? Weapon : WeaponDescription.Default;

    void ChangeWeapon()
    {
        if (Equipping.Advance())
        {
            InputGrabWeapon();
            InputFinishEquip();
        }
        if (Unequipping.Advance())
            InputUnequip();

        var wanted = WantedWeapon;
        if (
            WeaponEquipState is WeaponEquipState.equipping or WeaponEquipState.unequipping
            || wanted.IsTheSame(equippedWeapon)
            || !IsGrounded
            || IsStriking
            || isGettingHit
            || hasTakenGrenade
            || isThrowing
            || IsReloading
            || isPumpScheduled
            || ToolUse.IsUnderWay && !hasUsedTool
        )
            return;
        if (WeaponEquipState == WeaponEquipState.equipped && !(equippedWeapon.PreferSwapping && !wanted.IsNull))
            PutAway();
        else
            TakeOut(wanted);
    }

    void PutAway()
    {
        WeaponEquipState = WeaponEquipState.unequipping;
        Unequipping.Begin();
        animator.ResetTrigger(MotionNames.Hit);
        animator.ResetTrigger(MotionNames.ComboHit);
        animator.SetTrigger(MotionNames.Unequip);
        ActiveGun?.CancelFire();
        foreach (var listener in weaponChangeListeners)
            listener.OnWeaponChangeStart();
        WeaponChangeStarted.Invoke();
    }

    void TakeOut(WeaponDescription wanted)
    {
        if (wanted.IsNull)
        {
            equippedWeapon = wanted;
            return;
        }
        if (WeaponEquipState == WeaponEquipState.equipped)
            InputUnequip();
        WeaponEquipState = WeaponEquipState.equipping;
        equippingWeapon = wanted;
        Equipping.Begin();
        animator.SetTrigger(MotionNames.Equip);
    }

    /// <summary>Called when the hand closes around the weapon.</summary>
    public void InputGrabWeapon()
    {
        if (WeaponEquipState == WeaponEquipState.equipping && !equippingWeapon.IsTheSame(equippedWeapon))
            Grab(equippingWeapon);
    }

    /// <summary>Called when the weapon is ready for use.</summary>
    public void InputFinishEquip()
    {
        if (WeaponEquipState != WeaponEquipState.equipping)
            return;
        Equipping.End();
        WeaponEquipState = WeaponEquipState.equipped;
        foreach (var listener in weaponChangeListeners)
            listener.OnWeaponChange();
        WeaponChanged.Invoke();
    }

    /// <summary>Puts the weapon into its holster at once.</summary>
    public void InputUnequip()
    {
        Unequipping.End();
        Show(equippedWeapon, isInHands: false);
        WeaponEquipState = WeaponEquipState.unequipped;
        equippedWeapon = default;
        activeGun = null;
    }

    /// <summary>Puts the weapon into the hands without an animation.</summary>
    void HoldAtOnce(WeaponDescription weapon)
    {
        Grab(weapon);
        WeaponEquipState = WeaponEquipState.equipped;
    }

    void Grab(WeaponDescription weapon)
    {
        Show(weapon, isInHands: true);
        equippedWeapon = weapon;
        activeGun = weapon.Gun;
        if (activeGun)
            activeGun.Character = this;
        if (weapon.RightMelee is { } right)
            right.Character = this;
        if (weapon.LeftMelee is { } left)
            left.Character = this;
    }

    internal static void Show(WeaponDescription weapon, bool isInHands)
    {
        weapon.RightItem.Alive()?.SetActive(isInHands);
        weapon.LeftItem.Alive()?.SetActive(isInHands);
        weapon.Shield.Alive()?.SetActive(isInHands);
        weapon.RightHolster.Alive()?.SetActive(!isInHands);
        weapon.LeftHolster.Alive()?.SetActive(!isInHands);
    }
}
