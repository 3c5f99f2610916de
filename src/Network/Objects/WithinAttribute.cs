namespace ZarnNetwork;

/// <summary>
/// Range of a number that a client sends about its objects. The server clamps values outside of it. Applies to parameters of commands,
/// properties that the owner writes, and fields of records that are sent as one of these.
/// </summary>
/// <param name="min">Minimum; for a vector, of each component.</param>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WithinAttribute(double min, double max) : Attribute
{
    public double Min { get; } = min;
    public double Max { get; } = max;
}
