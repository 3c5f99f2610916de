namespace ZarnCharacter;

/// <summary>Gives a character a name, for example on its health bar.</summary>
public interface ICharacterName
{
    string CharacterName { get; }
}
