namespace ZarnStudios;

/// <summary>One of the nine things that make a car's looks.</summary>
/// <param name="FirstItem">With the car's id: what the car is sold with.</param>
/// <param name="Saved">Asks the garage to put it on.</param>
sealed record CarLook(CloudText Text, string FirstItem, Event<string, Guid, uint> Saved);
