namespace ZarnCharacter;

/// <summary>Implemented by a character's components that react when the character has hit something.</summary>
public interface ICharacterSuccessfulHitListener
{
    void OnSuccessfulHit(Hit hit);
}
