using System.Diagnostics.CodeAnalysis;

namespace ZarnEngine;

/// <summary>
/// Base class of everything that the engine hosts and can destroy. A destroyed object counts as null: compare it with <c>== null</c> or
/// test it as a bool. The operators <c>?.</c>, <c>??</c> and <c>is null</c> check only the reference and miss this: don't use them on
/// engine objects.
/// </summary>
public abstract class EngineObject
{
    static int lastNumber;

    /// <summary>Unique within this process; never 0.</summary>
    [Runtime]
    public int Number { get; private set; } = Interlocked.Increment(ref lastNumber);

    public virtual string Name { get; set; } = "";

    [Runtime]
    public bool IsDestroyed { get; private set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public static implicit operator bool([NotNullWhen(true)] EngineObject? o) => o is { IsDestroyed: false };

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Number;

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>
    /// Destroys the object, optionally after a delay in game time. From then on it counts as null, but its <c>OnDisabled</c> and
    /// <c>OnDestroyed</c> run only at the end of the frame.
    /// </summary>
    public static void Destroy(EngineObject? target, float delaySeconds = 0f) => Game.Current.Destroy(target, delaySeconds);

    /// <summary>Destroys the object completely before returning, including its callbacks.</summary>
    public static void DestroyNow(EngineObject? target) => Game.Current.DestroyNow(target);

    internal void GiveNewNumber() => Number = Interlocked.Increment(ref lastNumber);

    /// <summary>Makes the object count as null.</summary>
    internal virtual void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Frees the object's resources. Called once.</summary>
    internal virtual void Release() { }
}
