namespace ZarnEngine;

/// <summary>
/// Sets when a class is called: lower numbers first. Classes without a number count as 0; equal numbers are called in order of creation.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
