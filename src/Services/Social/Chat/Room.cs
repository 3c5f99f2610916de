using Nimbo;

namespace ZarnServices;

enum RoomKind
{
    Public,
    Clan,
    Private,
}

/// <summary>A chat. Its ID determines whether it belongs to a clan, to two players, or to everybody.</summary>
sealed record Room(string Id, RoomKind Kind, string Other = "")
{
    const int MaxIdLength = 64;

    /// <summary>Returns the chat. Refuses players who have no access to it, whatever their request says.</summary>
    public static Room Enter(PlayerCall call, string id)
    {
        if (id.Length is 0 or > MaxIdLength)
            throw new Refusal("There's no such chat.", ErrorCode.INVALID_INPUT);
        if (Clans.IsId(id))
            return new Clans(call).MembershipOf(call.Player)?.Clan == id ? new(id, RoomKind.Clan) : throw Closed();
        if (!IsPrivate(id))
            return new(id, RoomKind.Public);
        var (first, second) = (id[..Players.IdLength], id[Players.IdLength..]);
        if (first == call.Player)
            return new(id, RoomKind.Private, second);
        if (second == call.Player)
            return new(id, RoomKind.Private, first);
        throw Closed();
    }

    static bool IsPrivate(string id) => id.Length == 2 * Players.IdLength && id.All(char.IsAsciiHexDigitUpper);

    static Refusal Closed() => new("You don't have access to this chat.", ErrorCode.NOT_ENOUGH_RIGHTS);
}
