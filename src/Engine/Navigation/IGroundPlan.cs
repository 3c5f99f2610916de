namespace ZarnEngine;

/// <summary>Provides walkable ground from data, such as a city's sidewalks and houses, even where no objects are loaded.</summary>
public interface IGroundPlan
{
    /// <summary>
    /// Adds the ground within the shapes' area. Called on several other threads at once, so it must not touch the game's objects.
    /// </summary>
    void AddGround(GroundShapes shapes);
}
