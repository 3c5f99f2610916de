namespace ZarnStudios;

/// <summary>The guards of a building at one difficulty.</summary>
/// <param name="Fighters">Each walks one round of the building. If there are more guards than rounds, the rest stay away.</param>
/// <param name="Later">Number of guards who come while the player is inside, and block the way out.</param>
public sealed record StoryCrew(FighterDesign[] Fighters, int Later);
