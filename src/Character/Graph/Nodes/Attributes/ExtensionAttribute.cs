namespace ZarnCharacter.Graph;

[AttributeUsage(AttributeTargets.Class)]
public sealed class ExtensionAttribute(ExtensionClass kind) : Attribute
{
    public ExtensionClass Class { get; } = kind;
}
