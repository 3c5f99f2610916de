namespace ZarnCharacter;

/// <summary>Marks a component that lets a player control the character, which makes the character a player.</summary>
public interface IPlayerController;
