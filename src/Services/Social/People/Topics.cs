namespace ZarnServices;

/// <summary>
/// Topics of a conversation, chosen once so that all its lines are about the same things. Lines mention them in braces: {car}, {class},
/// {price}, {othercar}, {otherprice}, {place}, {spot}, {otherplace}, {event}, {suited} (a car of a class that races at the place),
/// {suitedprice}, {suitedclass}, {you} (the player spoken to), and the speaker's own favorites, {mycar} and {myplace}.
/// </summary>
sealed class Topics
{
    /// <summary>One in this many simulated players has a casual style of writing.</summary>
    const int CasualWriterInterval = 4;

    readonly SimulatedPlayerContent content;
    readonly TalkCar? car;
    readonly TalkCar? otherCar;
    readonly TalkCar? suited;
    readonly TalkPlace? place;
    readonly TalkPlace? otherPlace;
    readonly string spot = "";
    readonly string happening = "";

    /// <summary>Topics that aren't given are chosen at random. The first car in the list is never recommended.</summary>
    /// <param name="classIndex">
    /// Index of the recommended car's class among those that race at the place, easiest first. Null for any of them.
    /// </param>
    public Topics(SimulatedPlayerContent content, Random random, TalkCar? car = null, TalkPlace? place = null, int? classIndex = null)
    {
        this.content = content;
        this.car = car ?? Draw(content.Cars, random);
        otherCar = Draw(content.Cars.FindAll(one => one != this.car), random);
        this.place = place ?? Draw(content.Places, random);
        otherPlace = Draw(content.Places.FindAll(one => one != this.place), random);
        var classes = this.place?.Classes ?? [];
        if (classIndex is { } index && classes.Length > 0)
            classes = [classes[Math.Min(index, classes.Length - 1)]];
        suited = Draw(content.Cars.Skip(1).Where(one => classes.Contains(one.Class)).ToList(), random) ?? this.car;
        if (this.place is { Spots.Length: > 0 } where)
            spot = where.Spots[random.Next(where.Spots.Length)];
        happening = Draw(content.Events, random) ?? "";
    }

    public string Fill(string line, SimulatedPlayer speaker, string you)
    {
        var text = line.Replace("{car}", car?.Name)
            .Replace("{class}", car?.Class)
            .Replace("{price}", car?.Price)
            .Replace("{othercar}", otherCar?.Name)
            .Replace("{otherprice}", otherCar?.Price)
            .Replace("{place}", place?.Name)
            .Replace("{spot}", spot)
            .Replace("{otherplace}", otherPlace?.Name)
            .Replace("{event}", happening)
            .Replace("{you}", you)
            .Replace("{suited}", suited?.Name)
            .Replace("{suitedprice}", suited?.Price)
            .Replace("{suitedclass}", suited?.Class)
            .Replace("{mycar}", content.Cars.Count > 0 ? speaker.Favorite(content.Cars).Name : "")
            .Replace("{myplace}", content.Places.Count > 0 ? speaker.Favorite(content.Places).Name : "");
        return speaker.Number % CasualWriterInterval == 0 ? Casual(text) : text;
    }

    /// <summary>Drops the initial capital and the final period, as some people do. Names keep their capital.</summary>
    string Casual(string text)
    {
        var word = text.Split(' ')[0];
        var isName =
            content.Cars.Exists(car => car.Name.StartsWith(word, StringComparison.Ordinal))
            || content.Places.Exists(place => place.Name.StartsWith(word, StringComparison.Ordinal))
            || word is "I" or "I'm";
        text = text.EndsWith("...", StringComparison.Ordinal) ? text : text.TrimEnd('.');
        return isName ? text : char.ToLowerInvariant(text[0]) + text[1..];
    }

    static T? Draw<T>(List<T> things, Random random)
        where T : class => things.Count > 0 ? things[random.Next(things.Count)] : null;
}
