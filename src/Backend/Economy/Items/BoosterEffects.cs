namespace Nimbo;

/// <summary>Lets the game show what it expects to be paid. The service decides what it really pays.</summary>
public sealed class BoosterEffects : NimboScriptable
{
    public override string ResourcePath => "Scriptable/Core/BoosterEffects";

    /// <summary>By item ID.</summary>
    public Dictionary<string, BoosterEffect> ByItem = [];
}
