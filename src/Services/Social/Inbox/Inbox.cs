using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Nimbo;

namespace ZarnServices;

/// <summary>Letters in the players' inboxes.</summary>
static class Inbox
{
    /// <summary>Sends the letter, and returns it as the receiver gets it.</summary>
    public static NimboNotification Send(PlayerCall call, string player, NimboNotification letter)
    {
        letter.InstanceID = RandomNumberGenerator.GetHexString(Players.IdLength);
        letter.CreatedDate = call.Now;
        if (letter.Category.Length == 0)
            letter.Category = NotificationsData.UNDEFINED_CATEGORY;
        call.Database.Execute(
            $"""
            INSERT INTO letters (instance, player, id, at, record)
            VALUES ({letter.InstanceID}, {player}, {letter.ID}, {call.Now}, {JsonPlugin.ToJson(letter)}) ON CONFLICT DO NOTHING
            """
        );
        return letter;
    }

    /// <summary>Returns the player's letters, newest first. Letters for everybody are delivered here, once to each player.</summary>
    public static List<NimboNotification> Of(PlayerCall call)
    {
        foreach (var letter in call.Content.Letters)
            if (call.Database.Number($"SELECT COUNT(*) FROM letters WHERE player = {call.Player} AND id = {letter.ID}") == 0)
                Send(call, call.Player, JsonPlugin.FromJson<NimboNotification>(JsonPlugin.ToJson(letter)));
        return call.Database.Query(
            $"""
            SELECT record FROM letters WHERE player = {call.Player} AND is_removed = 0 ORDER BY at DESC, rowid DESC
            LIMIT {NotificationsData.MAX_NOTIFICATIONS_LENGTH}
            """,
            Read
        );
    }

    public static NimboNotification Get(PlayerCall call, string instance) =>
        call.Database.First($"SELECT record FROM letters WHERE player = {call.Player} AND instance = {instance} AND is_removed = 0", Read)
        ?? throw new Refusal("That message was deleted.", ErrorCode.NOTIFICATION_NOT_FOUND);

    public static void Save(PlayerCall call, NimboNotification letter) =>
        call.Database.Execute($"UPDATE letters SET record = {JsonPlugin.ToJson(letter)} WHERE instance = {letter.InstanceID}");

    public static void Remove(PlayerCall call, NimboNotification letter)
    {
        // Letters for everybody are only marked as removed, so they aren't delivered again.
        if (call.Content.Letters.Exists(one => one.ID == letter.ID))
            call.Database.Execute($"UPDATE letters SET is_removed = 1 WHERE instance = {letter.InstanceID}");
        else
            call.Database.Execute($"DELETE FROM letters WHERE instance = {letter.InstanceID}");
    }

    public static bool IsFull(PlayerCall call, string player) =>
        call.Database.Number($"SELECT COUNT(*) FROM letters WHERE player = {player}") >= NotificationsData.MAX_NOTIFICATIONS_LENGTH;

    static NimboNotification Read(SqliteDataReader row) => JsonPlugin.FromJson<NimboNotification>(row.GetString(0));
}
