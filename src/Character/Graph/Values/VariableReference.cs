namespace ZarnCharacter.Graph;

/// <summary>Refers to the variable that a node writes.</summary>
public record struct VariableReference(int ID);
