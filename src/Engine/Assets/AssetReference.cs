namespace ZarnEngine;

/// <summary>Names an asset by its address, to be loaded when it is needed.</summary>
public sealed record AssetReference(string Address);
