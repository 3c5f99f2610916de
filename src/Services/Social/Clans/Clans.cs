using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Nimbo;

namespace ZarnServices;

/// <summary>The clans and their members.</summary>
sealed class Clans(PlayerCall call)
{
    const string IdStart = "clan-";

    /// <summary>Enough for the evening on which a clan is founded.</summary>
    const int MaxAnnouncementsPerHour = 40;

    public static bool IsId(string id) => id.StartsWith(IdStart, StringComparison.Ordinal);

    // ---- Clans ----

    public Clan? Find(string id) => call.Database.First($"SELECT * FROM clans WHERE id = {id}", Read);

    public Clan Get(string id) => Find(id) ?? throw new Refusal("There's no such clan.", ErrorCode.CLAN_NOT_FOUND);

    public Clan? FindByName(string name)
    {
        name = name.Trim();
        return call.Database.First($"SELECT * FROM clans WHERE upper_case(name) = upper_case({name}) ORDER BY name <> {name}", Read);
    }

    public string Add(string name, string description, ClanVisibility visibility, ClanAvatarInfo? badge, Dictionary<string, string> data)
    {
        var id = IdStart + RandomNumberGenerator.GetHexString(Players.IdLength);
        call.Database.Execute(
            $"""
            INSERT INTO clans (id, name, description, visibility, badge, data, founded) VALUES ({id}, {name}, {description},
                {(int)visibility}, {ClanTexts.Badge(badge)}, {JsonPlugin.ToJson(data)}, {call.Now})
            """
        );
        return id;
    }

    /// <summary>
    /// Deletes the clan. Members get back the items that they put into its chest, and unclaimed gifts from its chat. The clan's money and
    /// rewards are lost, because they belonged to everybody.
    /// </summary>
    public void Delete(string id)
    {
        var chest = new ClanChest(call, id);
        foreach (var (code, amount) in chest.Money())
            if (amount > 0)
                chest.Change(code, -amount);
        new ItemsInTransit(call).ReturnAll(id);
        new Messages(call).Delete(id, before: DateTime.MaxValue);
        call.Database.Execute($"DELETE FROM clans WHERE id = {id}");
    }

    static Clan Read(SqliteDataReader row) =>
        new(
            row.GetString(0),
            row.GetString(1),
            row.GetString(2),
            (ClanVisibility)row.GetInt32(3),
            StoredRecord.Read<ClanAvatarInfo>(row.GetString(4)),
            StoredRecord.Read<Dictionary<string, string>>(row.GetString(5)) ?? [],
            row.GetInt32(6)
        );

    // ---- Members ----

    public Membership? MembershipOf(string player) =>
        call.Database.First($"SELECT player, clan, role, joined FROM clan_members WHERE player = {player}", ReadMember);

    /// <summary>Returns the caller's membership. Refuses if the caller isn't in this clan.</summary>
    public Membership OwnMembership(string clan) =>
        MembershipOf(call.Player) is { } own && own.Clan == clan
            ? own
            : throw new Refusal("You aren't a member of that clan.", ErrorCode.PROFILE_IS_NOT_MEMBER_OF_CLAN);

    public Membership MembershipIn(string clan, string player) =>
        MembershipOf(player) is { } member && member.Clan == clan
            ? member
            : throw new Refusal("That player isn't in your clan.", ErrorCode.PROFILE_IS_NOT_MEMBER_OF_CLAN);

    /// <summary>Returns the members, longest-serving first.</summary>
    public List<Membership> MembersOf(string clan) =>
        call.Database.Query($"SELECT player, clan, role, joined FROM clan_members WHERE clan = {clan} ORDER BY joined, rowid", ReadMember);

    public int Count(string clan) => (int)call.Database.Number($"SELECT COUNT(*) FROM clan_members WHERE clan = {clan}");

    static Membership ReadMember(SqliteDataReader row) =>
        new(row.GetString(0), row.GetString(1), row.GetString(2), Database.FromMilliseconds(row.GetInt64(3)));

    /// <summary>
    /// Adds the player, and deletes the player's requests and invitations. If the clan is full, an inactive or simulated member makes room
    /// for a real player.
    /// </summary>
    public void Join(string clan, string player, string role = ClanMetaData.MemberRoleID)
    {
        if (MembershipOf(player) is not null)
            throw new Refusal(
                player == call.Player ? "Leave your clan first." : "That player is already in a clan.",
                ErrorCode.ACTION_BLOCKED
            );
        if (Count(clan) >= call.Content.Clans.GetClanMemberCount())
            Leave(
                (SimulatedPlayers.Include(call, player) ? null : InactiveMemberToRemove(clan) ?? SimulatedMemberToRemove(clan))
                    ?? throw new Refusal("The clan is full.", ErrorCode.MAX_MEMBER_REACHED)
            );
        call.Database.Execute($"INSERT INTO clan_members (player, clan, role, joined) VALUES ({player}, {clan}, {role}, {call.Now})");
        call.Database.Execute($"DELETE FROM clan_invitations WHERE player = {player}");
        call.Database.Execute($"DELETE FROM clan_requests WHERE player = {player}");
        // The founder isn't announced, because nobody else is in the clan yet.
        if (call.Content.Clans.SendJoinMessage && !ClanMetaData.IsAdminRole(role))
            Announce(clan, ClanMetaData.JoinMessageTemplate, player);
        LetRealPlayerLead(clan);
    }

    /// <summary>
    /// Returns the simulated member to remove: the lowest role first, then the newest. Returns null if all but the owner are real players.
    /// </summary>
    Membership? SimulatedMemberToRemove(string clan) =>
        MembersOf(clan)
            .FindAll(one => !ClanMetaData.IsAdminRole(one.Role) && SimulatedPlayers.Include(call, one.Player))
            .OrderBy(one => ClanRoles.RankOf(call, one.Role))
            .LastOrDefault();

    /// <summary>
    /// Returns the inactive member who has been away longest. Returns null if there is none, or if the owner is a real player: real owners
    /// remove members themselves.
    /// </summary>
    Membership? InactiveMemberToRemove(string clan) =>
        MembersOf(clan).Exists(one => ClanMetaData.IsAdminRole(one.Role) && SimulatedPlayers.Include(call, one.Player))
            ? call.Database.First(
                $"""
                SELECT m.player, m.clan, m.role, m.joined FROM clan_members m JOIN players p ON p.id = m.player
                WHERE m.clan = {clan} AND m.player NOT IN (SELECT player FROM people)
                AND MAX(p.last_seen, m.joined) <= {call.Players.InactiveSince} ORDER BY MAX(p.last_seen, m.joined) LIMIT 1
                """,
                ReadMember
            )
            : null;

    /// <summary>Whether the clan has no active real players any more. The game's own clans never count as abandoned.</summary>
    public bool IsAbandoned(string clan) => !IsOfGame(clan) && !HasActivePlayers(clan);

    /// <summary>Whether a member is a real player who hasn't stopped playing.</summary>
    public bool HasActivePlayers(string clan) =>
        call.Database.Number(
            $"""
            SELECT COUNT(*) FROM clan_members m JOIN players p ON p.id = m.player
            WHERE m.clan = {clan} AND m.player NOT IN (SELECT player FROM people)
            AND MAX(p.last_seen, m.joined) > {call.Players.InactiveSince}
            """
        ) > 0;

    /// <summary>Whether the clan is one of those that exist from the beginning.</summary>
    public bool IsOfGame(string clan)
    {
        var name = Get(clan).Name;
        return call.Content.SimulatedPlayers.Clans.Exists(one => one.Name == name);
    }

    /// <summary>
    /// If the clan's owner is a simulated player, a real member becomes the owner, if the clan has any. The game's own clans keep their
    /// owners.
    /// </summary>
    public void LetRealPlayerLead(string clan)
    {
        var members = MembersOf(clan);
        if (
            members.Find(static one => ClanMetaData.IsAdminRole(one.Role)) is not { } owner
            || !SimulatedPlayers.Include(call, owner.Player)
            || IsOfGame(clan)
        )
            return;
        var next = Successor(members);
        if (SimulatedPlayers.Include(call, next.Player))
            return;
        SetRole(next, ClanMetaData.AdminRoleID);
        SetRole(owner, call.Content.Clans.GetRoleList()[1].RoleID);
    }

    /// <summary>Returns the next owner: real players first, then the highest role, then the longest-serving.</summary>
    Membership Successor(List<Membership> members) =>
        members.OrderBy(one => SimulatedPlayers.Include(call, one.Player)).ThenBy(one => ClanRoles.RankOf(call, one.Role)).First();

    /// <summary>Removes a member. If the owner leaves, another member takes over. If nobody is left, the clan is deleted.</summary>
    public void Leave(Membership member)
    {
        call.Database.Execute($"DELETE FROM clan_members WHERE player = {member.Player}");
        var left = MembersOf(member.Clan);
        if (left.Count == 0)
        {
            Delete(member.Clan);
            return;
        }
        if (call.Content.Clans.SendLeaveMessage)
            Announce(member.Clan, ClanMetaData.LeftMessageTemplate, member.Player);
        if (left.Exists(one => ClanMetaData.IsAdminRole(one.Role)))
            return;
        SetRole(Successor(left), ClanMetaData.AdminRoleID);
    }

    public void SetRole(Membership member, string role)
    {
        call.Database.Execute($"UPDATE clan_members SET role = {role} WHERE player = {member.Player}");
        if (call.Content.Clans.SendChangeRoleMessage)
            Announce(member.Clan, ClanMetaData.RoleMessageTemplate, member.Player, ClanRoles.Get(call, role).DisplayName);
    }

    /// <summary>
    /// Tells the clan's chat about a change. After many changes, it stays silent for a while, so nobody can bury the chat by coming and
    /// going.
    /// </summary>
    void Announce(string clan, string term, string player, params string[] words)
    {
        var messages = new Messages(call);
        if (!messages.HasAnnounced(clan, MaxAnnouncementsPerHour, TimeSpan.FromHours(1)))
            messages.Announce(clan, term, [call.Players.Get(player).DisplayName], words);
    }

    // ---- As clients see them ----

    public ClanEntity Summary(Clan clan, NimboClanConstraints? constraints)
    {
        constraints ??= new();
        return new()
        {
            ClanID = clan.Id,
            DisplayName = clan.Name,
            Description = constraints.LoadDescription ? clan.Description : "",
            MembersCount = constraints.LoadMembersCount ? Count(clan.Id) : 0,
            Visibility = constraints.LoadVisibility ? clan.Visibility : default,
            Avatar = constraints.LoadAvatar ? clan.Badge : null,
            LevelInfo = constraints.LoadLevel
                ? new() { Expirience = clan.Experience, Level = ClanLevels.Of(call, clan).CurrentLevel }
                : null,
            Statistics = constraints.LoadStatistics ? new ClanRanking(call).Of(clan.Id) : null,
            ClanData = constraints.LoadClanData ? new() { Data = clan.Data } : null,
        };
    }

    public ClanEntity? SummaryOf(string player, NimboClanConstraints? constraints) =>
        MembershipOf(player) is { } member ? Summary(Get(member.Clan), constraints) : null;
}
