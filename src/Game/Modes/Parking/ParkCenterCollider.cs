namespace ZarnStudios;

/// <summary>The middle of the bay: here the car must stand.</summary>
public sealed partial class ParkCenterCollider : Component;
