namespace ZarnStudios;

/// <summary>Who guards a building at one difficulty.</summary>
/// <param name="Fighters">Templates, in their order.</param>
/// <param name="Later">How many of them come while he is inside, to stand on his way out.</param>
public sealed record StoryCrew(AssetReference[] Fighters, int Later);
