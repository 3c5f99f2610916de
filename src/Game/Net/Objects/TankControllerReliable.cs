namespace ZarnStudios;

/// <summary>The controller used by cars.</summary>
public sealed class TankControllerReliable : TankControllerBase;
