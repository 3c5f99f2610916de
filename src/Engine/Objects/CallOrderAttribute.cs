namespace ZarnEngine;

/// <summary>
/// Sets the call order of a class's components. Lower numbers come first, and the default is 0. Components with equal numbers are called in
/// order of creation.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
