namespace ZarnEngine;

/// <summary>Lower numbers are called first; classes without one have 0; equal ones go in the order of creation.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
