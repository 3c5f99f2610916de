namespace ZarnCharacter.Graph;

/// <summary>What else a character may do while the action runs.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AllowAttribute(params ExtensionClass[] classes) : Attribute
{
    public IReadOnlyList<ExtensionClass> Classes { get; } = classes;
}
