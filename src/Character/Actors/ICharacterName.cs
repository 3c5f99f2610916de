namespace ZarnCharacter;

/// <summary>Sits on somebody whom the story knows by name.</summary>
public interface ICharacterName
{
    string CharacterName { get; }
}
