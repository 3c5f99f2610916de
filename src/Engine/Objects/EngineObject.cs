using System.Diagnostics.CodeAnalysis;

namespace ZarnEngine;

/// <summary>
/// Whatever the engine hosts and can destroy. A destroyed one reads as absent through old references:
/// compare with <c>== null</c> or test it as a bool. The operators <c>?.</c>, <c>??</c> and <c>is null</c>
/// look at the plain reference and miss that: don't use them on engine objects.
/// </summary>
public abstract class EngineObject
{
    static int lastNumber;

    /// <summary>Stable and unique in this process; never 0.</summary>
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

    /// <summary>Reads as absent at once; its disabled and destroyed calls come at the end of the frame.</summary>
    public static void Destroy(EngineObject? target, float delaySeconds = 0f) => Game.Current.Destroy(target, delaySeconds);

    /// <summary>Everything, its calls too, inside this call.</summary>
    public static void DestroyNow(EngineObject? target) => Game.Current.DestroyNow(target);

    internal void GiveNewNumber() => Number = Interlocked.Increment(ref lastNumber);

    /// <summary>From here on it reads as absent.</summary>
    internal virtual void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Frees what the object holds; called once.</summary>
    internal virtual void Release() { }
}
