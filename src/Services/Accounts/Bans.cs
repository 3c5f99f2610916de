using System.Security.Cryptography;
using Nimbo;

namespace ZarnServices;

static class Bans
{
    public static BanDetail? Active(PlayerCall call, string player) => Of(call, player).Find(ban => ban.Active);

    /// <summary>Refuses a player who is currently banned.</summary>
    public static void Check(PlayerCall call, string player)
    {
        if (Active(call, player) is not { } ban)
            return;
        throw ban.Expires is { } until
            ? Refusal.With(
                "This account is banned until {0} UTC. Reason: {1}",
                [$"{until:yyyy-MM-dd HH:mm}", ban.Reason],
                ErrorCode.ACCOUNT_BANNED
            )
            : Refusal.With("This account is banned. Reason: {0}", [ban.Reason], ErrorCode.ACCOUNT_BANNED);
    }

    public static List<BanDetail> Of(PlayerCall call, string player) =>
        call.Database.Query($"SELECT id, created, expires, reason, revoked FROM bans WHERE player = {player} ORDER BY created", row =>
        {
            DateTime? expires = row.IsDBNull(2) ? null : Database.FromMilliseconds(row.GetInt64(2));
            return new BanDetail
            {
                ProfileID = player,
                BanId = row.GetString(0),
                Created = Database.FromMilliseconds(row.GetInt64(1)),
                Expires = expires,
                Reason = row.GetString(3),
                Active = row.GetInt32(4) == 0 && !(expires <= call.Now),
            };
        });

    /// <summary>Bans a player and ends their sessions. 0 hours is a permanent ban.</summary>
    public static BanDetail Add(PlayerCall call, string player, string reason, uint hours)
    {
        var ban = new BanDetail
        {
            ProfileID = player,
            Active = true,
            BanId = RandomNumberGenerator.GetHexString(16),
            Created = call.Now,
            Expires = hours > 0 ? call.Now.AddHours(hours) : null,
            Reason = reason,
        };
        call.Database.Execute(
            $"""
            INSERT INTO bans (id, player, created, expires, reason) VALUES ({ban.BanId}, {player}, {ban.Created}, {ban.Expires}, {reason})
            """
        );
        call.Database.Execute($"DELETE FROM sessions WHERE player = {player}");
        return ban;
    }
}
