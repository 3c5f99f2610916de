namespace ZarnCharacter.Graph;

/// <summary>Defines which extensions may run together with the action.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AllowAttribute(params ExtensionClass[] classes) : Attribute
{
    public IReadOnlyList<ExtensionClass> Classes { get; } = classes;
}
