namespace ZarnCharacter;

public enum WeaponEquipState
{
    unequipped = 0,
    equipping = 1,
    equipped = 2,
    unequipping = 3,
}
