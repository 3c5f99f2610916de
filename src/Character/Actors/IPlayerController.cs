namespace ZarnCharacter;

/// <summary>Drives a figure by the player's hands: whoever carries one is a player.</summary>
public interface IPlayerController;
