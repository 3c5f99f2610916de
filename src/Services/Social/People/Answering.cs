using System.Text.RegularExpressions;
using Nimbo;

namespace ZarnServices;

/// <summary>What somebody answers to a real player.</summary>
static partial class Answering
{
    const double LeastSeconds = 3,
        MostSeconds = 12,
        Reading = 1.5;

    /// <summary>How often somebody answers what is no question: silence is an answer, too.</summary>
    const double Chance = 0.75;

    /// <summary>Minutes after somebody comes until he has read what was written to him.</summary>
    const int LeastMinutesToRead = 1,
        MostMinutesToRead = 15;

    /// <summary>Nobody talks of other things into a conversation.</summary>
    const int SecondsOfAttention = 30;

    /// <summary>Levels after which a player is ready for the next class of cars.</summary>
    const int LevelsOfClass = 12;

    /// <summary>Letters from which on a word stands for its longer forms, too.</summary>
    const int LeastStem = 5;

    public static void Plan(PlayerCall call, Room room, ChatMessage message)
    {
        var isQuestion = message.ContentRawData.Contains('?');
        if (Choose(call, room, message) is not { } person)
            return;
        if (room.Kind != RoomKind.Private && !isQuestion && message.TaggedProfile is null && call.Random.NextDouble() > Chance)
            return;

        var saying = Make(call, person, message);
        if (saying is null)
            return;
        saying.Chat = room.Id;
        if (room.Kind != RoomKind.Private)
            saying.Tagged = call.Player;
        var seconds = Math.Clamp(Reading + saying.Text.Length / person.TypingSpeed, LeastSeconds, MostSeconds);
        var plans = new Plans(call.Database);
        plans.Delay(Deeds.Talk, room.Id, call.Now.AddSeconds(SecondsOfAttention));
        var due = Company.WhenThere(call, person, LeastMinutesToRead, MostMinutesToRead) ?? call.Now.AddSeconds(seconds);
        if (message.ContentType == MessageContent.ITEM)
            plans.Add(
                due,
                person.Number,
                Deeds.TakeGift,
                room.Id,
                new FunctionChatMessageRequest { ChatID = room.Id, MessageID = message.MessageID }
            );
        // Whoever is written to several times answers once, to the last.
        if (room.Kind == RoomKind.Private)
            plans.Drop(person.Number, Deeds.Say, room.Id);
        plans.Add(due, person.Number, Deeds.Say, room.Id, saying);
    }

    /// <summary>Null when it isn't for people of the game.</summary>
    static Person? Choose(PlayerCall call, Room room, ChatMessage message)
    {
        if (room.Kind == RoomKind.Private)
            return People.Find(call, room.Other);
        if (message.TaggedProfile is { } tagged)
            return People.Find(call, tagged.ProfileID);
        // That is for a real player.
        if (message.ContentType == MessageContent.ITEM)
            return null;
        var speakers = Gossip.SpeakersIn(call, room.Id);
        return speakers.Count > 0 ? speakers[call.Random.Next(speakers.Count)] : null;
    }

    static Saying? Make(PlayerCall call, Person person, ChatMessage message)
    {
        var content = call.Content.People;
        var heard = message.ContentType switch
        {
            MessageContent.STICKER => "[sticker]",
            MessageContent.ITEM => "[gift]",
            _ => message.ContentRawData,
        };
        var words = Words().Matches(heard).Select(word => word.Value.ToLowerInvariant()).ToHashSet();
        // By the whole name, else by its first word.
        var car = content.Cars.Find(one => HasHeard(one.Name))
            ?? content.Cars.Find(one => words.Contains(one.Name.Split(' ')[0].ToLowerInvariant()));
        var place = content.Places.Find(one => HasHeard(one.Name) || one.Words.Any(words.Contains));

        var level = Levels.Of(call, call.Player).CurrentLevel;
        var said = Gossip.Said(call);
        foreach (var answer in content.Answers.Where(Fits))
        {
            var lines = Enumerable.Range(0, answer.Lines.Length).ToList();
            var fresh = lines.FindAll(line => !said.Contains(answer.Id + line));
            if (fresh.Count > 0)
                lines = fresh;
            var chosen = lines[call.Random.Next(lines.Count)];
            return new()
            {
                Id = answer.Id + chosen,
                Text = new Subject(content, call.Random, car, place, level / LevelsOfClass).Fill(
                    answer.Lines[chosen],
                    person,
                    call.Players.Get(call.Player).DisplayName
                ),
            };
        }
        return null;

        bool Fits(TalkAnswer answer) =>
            answer.Needs.All(need =>
                need switch
                {
                    "car" => car is not null,
                    "place" => place is not null,
                    "question" => heard.Contains('?'),
                    _ => false,
                }
            ) && (answer.Words.Length == 0 || answer.Words.Any(Means));

        // "how are you" anywhere; "idiots" for "idiot", but no "hint" for "hi".
        bool Means(string word) =>
            word == heard
            || words.Contains(word)
            || word.Contains(' ') && HasHeard(word)
            || word.Length >= LeastStem && words.Any(one => one.StartsWith(word, StringComparison.Ordinal));
        bool HasHeard(string text) => heard.Contains(text, StringComparison.OrdinalIgnoreCase);
    }

    [GeneratedRegex(@"[\w']+")]
    private static partial Regex Words();
}
