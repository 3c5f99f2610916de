namespace ZarnEngine;

/// <summary>Refers to an asset by its address, to load it only when it's needed.</summary>
public sealed record AssetReference(string Address);
