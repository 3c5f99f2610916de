namespace ZarnCharacter.Graph;

/// <summary>Names the signal that a node sends.</summary>
public record struct TriggerReference(int ID);
