using System.Numerics;

namespace ZarnStudios;

/// <summary>Data of a story mission: its texts and pictures, time of day, start, escape route and difficulty.</summary>
public sealed record MissionDesign
{
    /// <summary>Unique ID of the mission, also the name of its template.</summary>
    public required string Id { get; init; }

    // ---- What the player sees before the mission ----

    /// <summary>Shown on the mission's card and above its result.</summary>
    public required string Title { get; init; }

    /// <summary>Shown below the title on the card.</summary>
    public required string Text { get; init; }

    /// <summary>What to do. Announced as soon as the player has control.</summary>
    public required string Goal { get; init; }

    /// <summary>
    /// Suffix of the picture names. "1" stands for "story-1" on the card, and for "comic-1-1" to "comic-1-5" on the comic page.
    /// </summary>
    public required string Pictures { get; init; }

    /// <summary>A short caption for each picture of the comic page.</summary>
    public required string[] Words { get; init; }

    /// <summary>Camera shots before the player gets control, in order.</summary>
    public StoryShot[] Shots { get; init; } = [];

    // ---- On foot ----

    public required TimeOfDay Hour { get; init; }

    /// <summary>Where the player stands at first, with the heading in degrees. Null if the mission starts at the wheel.</summary>
    public (Vector2 Place, float Heading)? Start { get; init; }

    /// <summary>The building that the player has to get into.</summary>
    public MissionBuilding Building { get; init; }

    /// <summary>The building's guards, by difficulty. Empty without a building.</summary>
    public StoryCrew[] Guards { get; init; } = [];

    // ---- The escape ----

    /// <summary>
    /// Corners of blocks along the escape route, counted from the southwest (<see cref="CityMap"/>). The player's car waits at the
    /// beginning.
    /// </summary>
    public required (int Column, int Row)[] Escape { get; init; }

    /// <summary>Points off the streets where the route continues after the last corner.</summary>
    public Vector2[] Beyond { get; init; } = [];

    public RoadLine Route => CityRoute.Through(Escape, Beyond);

    /// <summary>A gap in the route. At the easy difficulty, planks lie across it.</summary>
    public CityJump? Jump { get; init; }

    /// <summary>
    /// Streets, from corner to corner, that end at a crossing of the route. A police car comes out of each, ahead of the player.
    /// </summary>
    public ((int Column, int Row) From, (int Column, int Row) To)[] SideStreets { get; init; } = [];

    /// <summary>Where the player's car waits, beside the route.</summary>
    public required Vector2 Car { get; init; }

    /// <summary>Point where the player has escaped.</summary>
    public required Vector2 Finish { get; init; }

    public MissionEnding Ending { get; init; }

    /// <summary>Easy, medium and hard.</summary>
    public required MissionLevel[] Levels { get; init; }
}
