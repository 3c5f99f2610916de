namespace ZarnCharacter.Graph;

/// <summary>Names the edge that is taken when the action succeeds.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SuccessAttribute(string name = "Done") : Attribute
{
    public string Name { get; } = name;
}
