namespace ZarnCharacter;

/// <summary>Implemented by a component on a character that the story refers to by name.</summary>
public interface ICharacterName
{
    string CharacterName { get; }
}
