namespace ZarnCharacter;

public interface ICharacterToolListener
{
    void OnToolUsed(bool isAlternate);
}
