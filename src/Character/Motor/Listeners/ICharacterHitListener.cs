namespace ZarnCharacter;

/// <summary>Sits on somebody and hears that he was hit, after what his body makes of it.</summary>
public interface ICharacterHitListener
{
    void OnTakenHit(Hit hit);

    /// <summary>The blow met his guard.</summary>
    void OnBlock(Hit hit) { }
}
