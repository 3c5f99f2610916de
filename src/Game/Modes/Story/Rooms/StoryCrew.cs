namespace ZarnStudios;

/// <summary>Who guards a building at one difficulty.</summary>
/// <param name="Fighters">Each walks a round of the building; whoever comes after the last round stays away.</param>
/// <param name="Later">How many of them come while he is inside, to stand on his way out.</param>
public sealed record StoryCrew(FighterDesign[] Fighters, int Later);
