using Nimbo;

namespace ZarnServices;

/// <summary>What people talk about among themselves while a real player reads.</summary>
static class Gossip
{
    // Seconds.
    const int LeastSilence = 35,
        MostSilence = 90,
        LeastFirstSilence = 5,
        MostFirstSilence = 25;

    /// <summary>A clan isn't a market place.</summary>
    const int CalmOfClan = 4;
    const int Morning = 8;
    const int LeastPause = 4,
        MostPause = 11;

    /// <summary>Minutes without a word after which the room is filled with what was said meanwhile.</summary>
    const int Stale = 10;
    const int MinutesOfEarlierTalks = 45,
        MinutesBetweenEarlierTalks = 5;
    static readonly TimeSpan Memory = TimeSpan.FromHours(1);
    const int MessagesRemembered = 500;

    public static void Watch(PlayerCall call, Room room)
    {
        if (!IsMeetingPlace(room) || SpeakersIn(call, room.Id).Count == 0)
            return;
        // Also when somebody joined a clan: before, he can't have spoken there.
        var last = Database.FromMilliseconds(call.Database.Number($"SELECT MAX(at) FROM messages WHERE chat = {room.Id}"));
        if (last < call.Now.AddMinutes(-Stale))
            TellEarlier(call, room.Id, last);
        var plans = new Plans(call.Database);
        if (!plans.Has(Deeds.Talk, room.Id))
            plans.Add(call.Now.AddSeconds(call.Random.Next(LeastFirstSilence, MostFirstSilence)), 0, Deeds.Talk, room.Id);
    }

    /// <summary>Rooms are open to all and cost nothing, so people are only in those that every player is led to: everybody's, and
    /// that of the language which they speak.</summary>
    static bool IsMeetingPlace(Room room) =>
        room.Kind == RoomKind.Clan
        || room.Id is NimboConstants.ChatGlobalID or NimboConstants.ChatDefaultServer or NimboConstants.ChatDefaultRegion;

    /// <summary>Nobody comes into a room where the last word is days old.</summary>
    static void TellEarlier(PlayerCall call, string chat, DateTime last)
    {
        var from = call.Now.AddMinutes(-MinutesOfEarlierTalks);
        if (from < last)
            from = last;
        for (var at = from.AddMinutes(1); at < call.Now.AddMinutes(-1); at = at.AddMinutes(MinutesBetweenEarlierTalks))
        {
            var then = new PlayerCall("", call.Function, call.Database, call.Content, at, call.Random);
            foreach (var (person, saying, after) in Make(then, chat))
                Say(new(person.Player, call.Function, call.Database, call.Content, then.Now + after, call.Random), saying);
        }
    }

    /// <summary>One conversation, and the silence after it. With nobody reading, the room falls asleep.</summary>
    public static void Talk(PlayerCall call, string chat)
    {
        if (!Visits.IsWatched(call, chat))
            return;
        var plans = new Plans(call.Database);
        var end = TimeSpan.Zero;
        foreach (var (person, saying, after) in Make(call, chat))
        {
            plans.Add(call.Now + after, person.Number, Deeds.Say, chat, saying);
            end = after;
        }
        var silence = call.Random.Next(LeastSilence, MostSilence) * (Clans.IsId(chat) ? CalmOfClan : 1);
        plans.Add(call.Now + end + TimeSpan.FromSeconds(silence), 0, Deeds.Talk, chat);
    }

    public static void Say(PlayerCall call, Saying saying)
    {
        var room = Room.Enter(call, saying.Chat);
        ChatBans.Check(call, room);
        var messages = new Messages(call);
        var id = messages.Add(room.Id, call.Player, MessageContent.MESSAGE, saying.Text, saying.Tagged, saying: saying.Id);
        if (room.Kind == RoomKind.Private)
            Dialogs.Note(call, room, messages.Get(room, id));
    }

    /// <summary>Who says what, and how long after the beginning.</summary>
    static IEnumerable<(Person, Saying, TimeSpan)> Make(PlayerCall call, string chat)
    {
        var speakers = SpeakersIn(call, chat);
        if (speakers.Count < 2)
            yield break;
        var content = call.Content.People;
        var talks = Clans.IsId(chat) && call.Random.Next(2) == 0 && content.ClanTalks.Count > 0 ? content.ClanTalks : content.Talks;
        var said = Said(call);
        var prefix = talks == content.ClanTalks ? "clan" : "talk";
        var fresh = Enumerable.Range(0, talks.Count).Where(i => !said.Contains($"{prefix}{i}")).ToList();
        if (fresh.Count == 0)
            yield break;

        var index = fresh[call.Random.Next(fresh.Count)];
        var people = speakers.ToArray();
        call.Random.Shuffle(people);
        var subject = new Subject(content, call.Random);
        var after = TimeSpan.Zero;
        for (var line = 0; line < talks[index].Length; line++)
        {
            // The one who began answers again.
            var (speaker, other) = line % 2 == 0 ? (people[0], people[1]) : (people[1], people[0]);
            var text = subject.Fill(talks[index][line], speaker, call.Players.Get(other.Player).DisplayName);
            yield return (
                speaker,
                new()
                {
                    Chat = chat,
                    Text = text,
                    Tagged = line > 0 ? other.Player : "",
                    Id = $"{prefix}{index}",
                },
                after
            );
            after += TimeSpan.FromSeconds(call.Random.Next(LeastPause, MostPause) + text.Length / speaker.TypingSpeed);
        }
    }

    public static List<Person> SpeakersIn(PlayerCall call, string chat)
    {
        var online = People.Online(call);
        if (!Clans.IsId(chat))
            return online;
        // A clan is small: who isn't there looks in now and then, but sleeps at night.
        var isDay = new World(call.Database).Local(call.Now).Hour >= Morning;
        var members = new Clans(call).MembersOf(chat).Select(member => member.Player).ToHashSet();
        return (isDay ? People.All(call.Database) : online).FindAll(person => members.Contains(person.Player));
    }

    /// <summary>The lines of the last hour: nobody says one of them again.</summary>
    public static HashSet<string> Said(PlayerCall call) =>
        [
            .. call.Database.Query(
                $"""
                SELECT saying FROM messages WHERE number > (SELECT COALESCE(MAX(number), 0) FROM messages) - {MessagesRemembered}
                AND at > {call.Now - Memory} AND saying <> ''
                """,
                row => row.GetString(0)
            ),
        ];
}
