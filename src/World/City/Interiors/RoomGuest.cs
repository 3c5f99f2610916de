namespace ZarnWorld;

/// <summary>A clerk or customer in a building.</summary>
/// <param name="Round">Route of the guest, in the building's local space. The guest starts at its first point.</param>
public sealed record RoomGuest(DriverLook Look, Waypoint[] Round);
