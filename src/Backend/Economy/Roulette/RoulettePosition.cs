namespace Nimbo;

/// <summary>One sector of the roulette.</summary>
public partial class RoulettePosition;
