namespace ZarnWorld;

/// <summary>Somebody who works in a building, or wants something there.</summary>
/// <param name="Round">In the building's own frame; at its first point he stands at first.</param>
public sealed record RoomGuest(DriverLook Look, Waypoint[] Round);
