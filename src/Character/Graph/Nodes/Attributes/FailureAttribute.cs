namespace ZarnCharacter.Graph;

/// <summary>Names the edge that is taken when the action fails.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FailureAttribute(string name = "Failure") : Attribute
{
    public string Name { get; } = name;
}
