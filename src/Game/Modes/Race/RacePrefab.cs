namespace ZarnStudios;

/// <summary>One race: at the root of its template. Career and online races share it.</summary>
public sealed partial class RacePrefab : Component
{
    [Authored] public RaceClass raceClass = new();

    /// <summary>The player's car, from the start on.</summary>
    [Runtime] public SceneObject? carGO;
}
