using Nimbo;
using ZarnEngine;

namespace ZarnServices;

static class DisplayNames
{
    const int MaxLength = 25;

    /// <summary>
    /// Returns the name as it's stored. Refuses rich-text tags, which would garble every list that shows the name, and hidden characters,
    /// which would let a player pose as another.
    /// </summary>
    public static string Check(string name)
    {
        name = name.Trim();
        if (name.Length is 0 or > MaxLength)
            throw new Refusal($"A name has 1 to {MaxLength} characters.", ErrorCode.DISPLAY_NAME_NOT_AVAILABLE);
        if (name.AsSpan().IndexOfAny('<', '>') >= 0 || !TypedText.IsReadable(name))
            throw new Refusal("The name contains characters that can't be shown.", ErrorCode.DISPLAY_NAME_NOT_AVAILABLE);
        return name;
    }

    /// <summary>Compares whole words only, so that a name isn't refused for a part of a word.</summary>
    public static void CheckProfanity(string name, IReadOnlyCollection<string> forbidden)
    {
        if (name.Split([' ', '_', '-', '.']).Any(word => forbidden.Contains(word, StringComparer.OrdinalIgnoreCase)))
            throw new Refusal("Please choose another name.", ErrorCode.DISPLAY_NAME_NOT_AVAILABLE);
    }

    /// <summary>
    /// Makes up a free name with five digits, or with nine after many failed tries. After a restart, a game may repeat its random numbers,
    /// so the first names may all be taken.
    /// </summary>
    public static string Generate(PlayerCall call, string prefix)
    {
        const int shortTries = 200;
        const int min = 10_000;
        const int minLong = 100_000_000;
        for (var tries = 0; ; tries++)
        {
            var digits = tries < shortTries ? min : minLong;
            var name = Check(prefix + call.Random.Next(digits, digits * 10)); // the prefix comes from the client
            if (call.Players.FindByDisplayName(name) is null)
                return name;
        }
    }
}
