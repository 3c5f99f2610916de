namespace ZarnCharacter.Graph;

/// <summary>A custom trigger defined by the graph's author, with the values that it carries.</summary>
public sealed class Trigger
{
    public string Name = "";
    public ValueDesc[] Values = [];
}
