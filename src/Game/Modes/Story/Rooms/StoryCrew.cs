namespace ZarnStudios;

/// <summary>The guards of a building at one difficulty.</summary>
/// <param name="Fighters">Each walks one round of the building. If there are more guards than rounds, the rest stay away.</param>
/// <param name="Later">Number of additional guards who block the way out once the player has reached the goal.</param>
public sealed record StoryCrew(FighterDesign[] Fighters, int Later);
