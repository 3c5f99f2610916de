using Nimbo;

namespace ZarnServices;

/// <summary>Deletes old messages, so that chats don't grow forever.</summary>
static class OldMessages
{
    /// <summary>Number of messages between cleanups. Cleaning up after every message would take longer than writing it.</summary>
    const int Every = 25;

    /// <param name="newest">ID of the message that was just written.</param>
    public static void Clear(PlayerCall call, Room room, string newest)
    {
        if (long.Parse(newest) % Every != 0)
            return;
        var rules = call.Content.Chats;
        var (access, seconds) =
            room.Kind == RoomKind.Private ? (ChatAccess.PRIVATE, rules.GetPrivateTTL()) : (ChatAccess.GROUP, rules.GetGeneralTTL());
        if (seconds < 0)
            return;
        var last = call.Database.Number(
            $"""
            SELECT number FROM messages WHERE chat = {room.Id} ORDER BY number DESC LIMIT 1 OFFSET {rules.GetDontRemoveCount(access)}
            """
        );
        new Messages(call).Delete(room.Id, before: call.Now.AddSeconds(-seconds), last);
    }
}
