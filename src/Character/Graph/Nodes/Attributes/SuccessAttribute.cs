namespace ZarnCharacter.Graph;

/// <summary>Names the edge by which the graph goes on when the action has done its work.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SuccessAttribute(string name = "Done") : Attribute
{
    public string Name { get; } = name;
}
