namespace ZarnCharacter.Graph;

/// <summary>Names the edge by which the graph goes on when the action can't do its work.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FailureAttribute(string name = "Failure") : Attribute
{
    public string Name { get; } = name;
}
