using Nimbo;

namespace ZarnServices;

/// <summary>Friends and friend requests.</summary>
sealed class Friendships(PlayerCall call)
{
    public FriendsMetaData Rules => call.Content.Friends;

    /// <summary>Returns the player's friends, in the order in which they were added.</summary>
    public List<string> Of(string player) =>
        call.Database.Query($"SELECT friend FROM friendships WHERE player = {player} ORDER BY since, rowid", row => row.GetString(0));

    /// <summary>
    /// Returns the senders of open requests, newest last, so a new request never moves another row under the player's finger.
    /// </summary>
    public List<string> RequestsTo(string player) =>
        call.Database.Query($"SELECT sender FROM friend_requests WHERE receiver = {player} ORDER BY at, rowid", row => row.GetString(0));

    public bool Are(string player, string other) =>
        call.Database.Number($"SELECT COUNT(*) FROM friendships WHERE player = {player} AND friend = {other}") > 0;

    public bool HasAsked(string sender, string receiver) =>
        call.Database.Number($"SELECT COUNT(*) FROM friend_requests WHERE receiver = {receiver} AND sender = {sender}") > 0;

    /// <summary>Sends a friend request. If the receiver has already sent one, both become friends at once.</summary>
    public void Ask(string sender, string receiver)
    {
        if (Are(sender, receiver))
            return;
        if (HasAsked(receiver, sender))
        {
            Add(sender, receiver);
            return;
        }
        if (RequestsTo(receiver).Count >= Rules.MaxRequested)
            throw new Refusal("That player has too many requests already.", ErrorCode.FRIENDS_LIMIT_REACHED);
        call.Database.Execute($"INSERT OR IGNORE INTO friend_requests (receiver, sender, at) VALUES ({receiver}, {sender}, {call.Now})");
    }

    public void Add(string player, string other)
    {
        if (Are(player, other))
            return;
        if (Count(player) >= Rules.MaxFriend)
            throw new Refusal("Your friends list is full.", ErrorCode.FRIENDS_LIMIT_REACHED);
        if (Count(other) >= Rules.MaxFriend)
            throw new Refusal("That player's friends list is full.", ErrorCode.FRIENDS_LIMIT_REACHED);
        call.Database.Execute(
            $"""
            INSERT INTO friendships (player, friend, since) VALUES ({player}, {other}, {call.Now}), ({other}, {player}, {call.Now})
            """
        );
        Forget(player, other);
        Forget(other, player);
    }

    /// <summary>
    /// Returns the number of friends that count toward the limit. A simulated player never removes anybody, so inactive friends don't count
    /// there. Otherwise, simulated players would have no room for newcomers some day.
    /// </summary>
    int Count(string player) => SimulatedPlayers.Include(call, player) ? CountActive(player) : Of(player).Count;

    /// <summary>Returns the number of friends who are real players and haven't stopped playing.</summary>
    public int CountActive(string player) =>
        (int)
            call.Database.Number(
                $"""
                SELECT COUNT(*) FROM friendships f JOIN players p ON p.id = f.friend
                WHERE f.player = {player} AND f.friend NOT IN (SELECT player FROM people)
                AND MAX(p.last_seen, f.since) > {call.Players.InactiveSince}
                """
            );

    public void Remove(string player, string other) =>
        call.Database.Execute(
            $"""
            DELETE FROM friendships WHERE player = {player} AND friend = {other} OR player = {other} AND friend = {player}
            """
        );

    public void Forget(string sender, string receiver) =>
        call.Database.Execute($"DELETE FROM friend_requests WHERE receiver = {receiver} AND sender = {sender}");
}
