using Microsoft.Data.Sqlite;
using Nimbo;

namespace ZarnServices;

/// <summary>A player's search for a match.</summary>
sealed record Ticket(
    string Id,
    string Queue,
    string Player,
    DateTime Created,
    DateTime Expires,
    string Status,
    string Match,
    TicketWishes Wishes
)
{
    public static Ticket Read(SqliteDataReader row) =>
        new(
            row.GetString(0),
            row.GetString(1),
            row.GetString(2),
            Database.FromMilliseconds(row.GetInt64(3)),
            Database.FromMilliseconds(row.GetInt64(4)),
            row.GetString(5),
            row.GetString(6),
            JsonPlugin.FromJson<TicketWishes>(row.GetString(7))
        );
}

sealed class TicketWishes
{
    public NimboPlayerAttributes Attributes = new();

    /// <summary>IDs of the players who must all be in the match; empty for anybody.</summary>
    public List<string> Members = [];
}
