using System.Globalization;
using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Something that players see or hear of a car or a person, and how closely two games must agree on it.</summary>
/// <param name="Name">Completes the sentence "Ann's car …", as in "had its reversing lights on" or "headed for".</param>
/// <param name="Read">
/// Reads what this game presents: whether it's on, a number, a text, or a position. Returns null while nobody could notice it.
/// </param>
sealed record Trait(string Name, Func<NetworkIdentity, object?> Read)
{
    public static readonly Trait Presence = new("was there", static _ => true);

    public string Unit { get; init; } = "";

    /// <summary>Largest difference that players don't notice, in the trait's unit.</summary>
    public double Tolerance { get; init; }

    /// <summary>Whether to record if the value is changing, instead of the value.</summary>
    public bool IsMotion { get; init; }

    /// <summary>Describes a value, as in "60 km/h".</summary>
    public string Describe(object value) =>
        value switch
        {
            double number => string.Create(CultureInfo.InvariantCulture, $"{number:0.#}{(Unit.Length > 1 ? " " : "")}{Unit}"),
            Vector3 at => string.Create(CultureInfo.InvariantCulture, $"({at.X:0.0}, {at.Y:0.0}, {at.Z:0.0})"),
            _ => value.ToString()!,
        };

    /// <summary>
    /// Whether this is on only for moments, again and again. Each game may blink at its own pace. Also for wheels, which may have turned
    /// exactly once between two records.
    /// </summary>
    public bool Blinks { get; init; }

    /// <summary>
    /// Why other games may present this without the game that simulates the object. Null if they may not. Only for what is on or off.
    /// </summary>
    public string? WhyElsewhere { get; init; }

    /// <summary>Returns the difference between two values, in the trait's unit.</summary>
    public double Difference(object one, object other) =>
        (one, other) switch
        {
            (double a, double b) => Math.Abs(Unit == "°" ? Math.IEEERemainder(a - b, 360.0) : a - b),
            (Vector3 a, Vector3 b) => Vector3.Distance(a, b),
            _ => Equals(one, other) ? 0.0 : double.PositiveInfinity,
        };
}
