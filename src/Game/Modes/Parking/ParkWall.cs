namespace ZarnStudios;

/// <summary>One edge of the bay: lights up under a wheel.</summary>
public sealed partial class ParkWall : Component;
