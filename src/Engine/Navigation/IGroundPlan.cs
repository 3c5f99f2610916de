namespace ZarnEngine;

/// <summary>Provides walkable ground from data, even where nothing is loaded: a city's sidewalks and houses.</summary>
public interface IGroundPlan
{
    /// <summary>
    /// Adds the ground within the shapes' area. Called on several other threads at once, so it must not touch the game's objects.
    /// </summary>
    void AddGround(GroundShapes shapes);
}
