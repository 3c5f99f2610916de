namespace ZarnCharacter.Graph;

/// <summary>A place for a value. Each character has its own; here stands what it begins with.</summary>
public sealed class Variable
{
    public string Name = "";
    public Value Value;
    public VariableClass Class;
}
