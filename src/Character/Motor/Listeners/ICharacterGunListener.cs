namespace ZarnCharacter;

public interface ICharacterGunListener
{
    void OnStartGunFire();
    void OnStopGunFire();
}
