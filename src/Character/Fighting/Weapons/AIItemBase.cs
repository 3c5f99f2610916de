namespace ZarnCharacter;

/// <summary>Uses one of the things that he carries.</summary>
public abstract class AIItemBase : AIBase
{
    public InventoryUsage InventoryUsage = InventoryUsage.autoFind;
    public int InventoryIndex;

    [Runtime] CharacterInventory? inventory;

    protected bool Equip(ToolType kind) => Take(weapon => weapon.ToolType == kind);
    protected void Unequip(ToolType kind)
    {
        if (Motor is { } motor && motor.Weapon.ToolType == kind) motor.IsEquipped = false;
    }

    /// <summary>One of that kind, else whatever gun there is, else something for blows.</summary>
    protected bool EquipWeapon(WeaponType kind) => Take(weapon => weapon.Gun is { } gun && gun.Type == kind)
        || Take(static weapon => weapon.Gun) || Take(static weapon => weapon.HasMelee);

    protected void UnequipWeapon() => Figure.InputUnequip();

    bool Take(Predicate<WeaponDescription> fits)
    {
        if (Motor is not { } motor || InventoryUsage == InventoryUsage.none) return false;
        if (!inventory) inventory = GetComponent<CharacterInventory>();
        var carried = inventory.Alive()?.Weapons ?? motor.Weapons;
        var place = InventoryUsage == InventoryUsage.index ? InventoryIndex : Array.FindIndex(carried, fits);
        if (place < 0 || place >= carried.Length) return false;
        if (!carried[place].IsTheSame(motor.Weapon)) Figure.InputEquip(carried[place]);
        else Figure.InputEquip();
        return true;
    }
}
