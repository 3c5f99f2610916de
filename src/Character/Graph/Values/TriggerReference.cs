namespace ZarnCharacter.Graph;

/// <summary>Refers to the custom trigger that a node sends.</summary>
public record struct TriggerReference(int ID);
