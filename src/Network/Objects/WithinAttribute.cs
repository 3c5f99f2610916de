namespace ZarnNetwork;

/// <summary>
/// Between what a number lies that a client tells of its objects: the server takes what is beyond for the nearer end. Stands at a command's
/// value, at a property that its owner writes, or at the field of a record that travels in one of both.
/// </summary>
/// <param name="least">A vector's least for each of its parts.</param>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WithinAttribute(double least, double most) : Attribute
{
    public double Least { get; } = least;
    public double Most { get; } = most;
}
