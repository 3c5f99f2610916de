namespace ZarnCharacter;

public interface ICharacterHealthListener
{
    void OnDead();
    void OnResurrect();
}
