namespace ZarnCharacter;

/// <summary>Implemented by a character's components that react when the character is hit, after the character itself has reacted.</summary>
public interface ICharacterHitListener
{
    void OnTakenHit(Hit hit);

    /// <summary>Called instead of <see cref="OnTakenHit"/> if the character's guard has blocked the hit.</summary>
    void OnBlock(Hit hit) { }
}
