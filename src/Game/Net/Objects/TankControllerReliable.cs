namespace ZarnStudios;

/// <summary>The controller that cars carry.</summary>
public sealed class TankControllerReliable : TankControllerBase;
