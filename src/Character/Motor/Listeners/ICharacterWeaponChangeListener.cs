namespace ZarnCharacter;

public interface ICharacterWeaponChangeListener
{
    void OnWeaponChangeStart();
    void OnWeaponChange();
}
