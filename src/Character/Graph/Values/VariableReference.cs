namespace ZarnCharacter.Graph;

/// <summary>Names the variable that a node writes.</summary>
public record struct VariableReference(int ID);
