using System.Numerics;

namespace ZarnStudios;

/// <summary>A mission of the story as data: what the player reads of it, when, from where, by which streets, and how hard.</summary>
public sealed record MissionDesign
{
    /// <summary>Unlike any other mission's; also the template's name.</summary>
    public required string Id { get; init; }

    // ---- What the player reads and sees before it begins ----

    /// <summary>On its card, and over its result.</summary>
    public required string Title { get; init; }

    /// <summary>Below the title on the card.</summary>
    public required string Text { get; init; }

    /// <summary>What to do, said as soon as he can do something.</summary>
    public required string Goal { get; init; }

    /// <summary>How the names of its pictures go on: "1" stands for "story-1" on the card and "comic-1-1" to "comic-1-5" on the comic page.
    /// </summary>
    public required string Pictures { get; init; }

    /// <summary>A few words for each picture of the comic page.</summary>
    public required string[] Words { get; init; }

    /// <summary>The looks before control comes, one after the other.</summary>
    public StoryShot[] Shots { get; init; } = [];

    // ---- On foot ----

    public required TimeOfDay Hour { get; init; }

    /// <summary>Where the player stands at first, and which way he looks, degrees; none who begins at the wheel.</summary>
    public (Vector2 Place, float Heading)? Start { get; init; }

    /// <summary>The house that he has to get into.</summary>
    public MissionBuilding Building { get; init; }

    /// <summary>The building's guards, by difficulty; none where there is none.</summary>
    public StoryCrew[] Guards { get; init; } = [];

    // ---- The way out ----

    /// <summary>Corners of blocks that his way out leads by, counted from the south-west (<see cref="CityMap"/>); he finds his car at
    /// its beginning.</summary>
    public required (int Column, int Row)[] Escape { get; init; }

    /// <summary>Places off the streets through which it goes on.</summary>
    public Vector2[] Beyond { get; init; } = [];
    public RoadLine Way => CityRoute.Through(Escape, Beyond);

    /// <summary>A gap on the way, over which planks lie where it is easy.</summary>
    public CityJump? Jump { get; init; }

    /// <summary>Streets, from corner to corner, that end at a crossing of the way: out of each comes a police car before him.</summary>
    public ((int Column, int Row) From, (int Column, int Row) To)[] SideStreets { get; init; } = [];

    /// <summary>Where his car waits, beside that way.</summary>
    public required Vector2 Car { get; init; }

    /// <summary>Who comes here has got away.</summary>
    public required Vector2 Finish { get; init; }
    public MissionEnding Ending { get; init; }

    /// <summary>Easy, medium and hard.</summary>
    public required MissionLevel[] Levels { get; init; }
}
