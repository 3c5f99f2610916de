using Nimbo;

namespace ZarnServices;

/// <summary>Players whom the game plays: who they are, and what they talk about.</summary>
public sealed class PeopleContent
{
    /// <summary>In the order of their numbers: new ones go to the end, and none ever leaves.</summary>
    public List<string> Names { get; init; } = [];
    public List<ClanSetup> Clans { get; init; } = [];

    // What is talked about. Lines name it in braces, see Saying.
    public List<TalkCar> Cars { get; init; } = [];
    public List<TalkPlace> Places { get; init; } = [];
    public List<string> Events { get; init; } = [];

    /// <summary>Short conversations: each line is another speaker's, or the first one's again.</summary>
    public List<string[]> Talks { get; init; } = [];

    /// <summary>The same among members of a clan.</summary>
    public List<string[]> ClanTalks { get; init; } = [];

    /// <summary>What is said of whoever has just put {gift} into the clan's chest.</summary>
    public List<string> Presents { get; init; } = [];

    /// <summary>The first words of a new member of a clan.</summary>
    public List<string> Arrivals { get; init; } = [];

    /// <summary>How somebody begins to write to a friend.</summary>
    public List<string> Openings { get; init; } = [];

    /// <summary>The first that fits what was said is taken.</summary>
    public List<TalkAnswer> Answers { get; init; } = [];
}

/// <param name="Price">As people write it: "26,000 cash".</param>
public sealed record TalkCar(string Name, string Class, string Price);

/// <param name="Words">By which somebody may mean it: "harbour".</param>
/// <param name="Spots">What one passes there: "the last hairpin".</param>
/// <param name="Classes">The classes of cars that race there.</param>
public sealed record TalkPlace(string Name, string[] Words, string[] Spots, string[] Classes);

/// <summary>What is said when one of the words was heard; without words, whatever was heard.</summary>
/// <param name="Needs">"car", "place": only when one was named. "question": only when something was asked.</param>
public sealed record TalkAnswer(string Id, string[] Needs, string[] Words, string[] Lines);

/// <summary>A clan that is there from the beginning.</summary>
public sealed record ClanSetup(
    string Name,
    string Description,
    ClanVisibility Visibility,
    ClanAvatarInfo Badge,
    int Members,
    int Experience,
    string[] Chest
);
