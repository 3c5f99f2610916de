namespace ZarnCharacter.Graph;

/// <summary>Declares a value that the action returns when it succeeds. The order of the attributes is the order of the values.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class SuccessParameterAttribute(string name, ValueType type) : Attribute
{
    public ValueDesc Value { get; } = new(name, type);
}
