namespace ZarnCharacter;

/// <summary>Sits on somebody and hears whom he has hit.</summary>
public interface ICharacterSuccessfulHitListener
{
    void OnSuccessfulHit(Hit hit);
}
