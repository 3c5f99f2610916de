namespace ZarnCharacter.Graph;

/// <summary>A variable of the graph, with its initial value. Each character has its own current value.</summary>
public sealed class Variable
{
    public string Name = "";
    public Value Value;
    public VariableClass Class;
}
