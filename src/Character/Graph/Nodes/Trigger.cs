namespace ZarnCharacter.Graph;

/// <summary>A signal that the graph's author has made, and the values that it carries.</summary>
public sealed class Trigger
{
    public string Name = "";
    public ValueDesc[] Values = [];
}
