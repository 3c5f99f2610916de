namespace ZarnEngine;

/// <summary>Tells from data where one can walk, also where nothing of it is loaded: a city's pavements and houses.</summary>
public interface IGroundPlan
{
    /// <summary>Adds what lies in the shapes' area. Called on other threads, several at once: it must not touch the game's
    /// objects.</summary>
    void AddGround(GroundShapes shapes);
}
