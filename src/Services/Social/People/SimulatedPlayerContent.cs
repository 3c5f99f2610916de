using Nimbo;

namespace ZarnServices;

/// <summary>The simulated players, and what they talk about.</summary>
public sealed class SimulatedPlayerContent
{
    /// <summary>Names in the order of the players' numbers. Add new ones at the end, and never remove any.</summary>
    public List<string> Names { get; init; } = [];

    public List<ClanSetup> Clans { get; init; } = [];

    // Topics of conversations. Lines mention them in braces: see Topics.
    public List<TalkCar> Cars { get; init; } = [];
    public List<TalkPlace> Places { get; init; } = [];
    public List<string> Events { get; init; } = [];

    /// <summary>Short conversations between two speakers who take turns, one line each.</summary>
    public List<string[]> Talks { get; init; } = [];

    /// <summary>Conversations that only take place among members of a clan.</summary>
    public List<string[]> ClanTalks { get; init; } = [];

    /// <summary>What members say after they have put {gift} into the clan's chest.</summary>
    public List<string> Presents { get; init; } = [];

    /// <summary>What new members of a clan say first.</summary>
    public List<string> Arrivals { get; init; } = [];

    /// <summary>How somebody begins a conversation with a friend.</summary>
    public List<string> Openings { get; init; } = [];

    /// <summary>Replies to real players. The first one that fits the message is used.</summary>
    public List<TalkAnswer> Answers { get; init; } = [];
}

/// <param name="Price">Price as people write it: "26,000 cash".</param>
public sealed record TalkCar(string Name, string Class, string Price);

/// <param name="Words">Other words for the place: "harbor".</param>
/// <param name="Spots">Landmarks along the way: "the last hairpin".</param>
/// <param name="Classes">Classes of cars that race there.</param>
public sealed record TalkPlace(string Name, string[] Words, string[] Spots, string[] Classes);

/// <summary>Answer to a message that contains one of the words. Without words, it fits any message.</summary>
/// <param name="Needs">"car" or "place" if the message must mention one, "question" if it must contain a question.</param>
public sealed record TalkAnswer(string Id, string[] Needs, string[] Words, string[] Lines);

/// <summary>A clan that exists from the beginning.</summary>
public sealed record ClanSetup(
    string Name,
    string Description,
    ClanVisibility Visibility,
    ClanAvatarInfo Badge,
    int Members,
    int Experience,
    string[] Chest
);
