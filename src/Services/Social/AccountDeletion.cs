using Nimbo;

namespace ZarnServices;

/// <summary>Settles a player's clan membership and unclaimed gifts before the account is deleted.</summary>
static class AccountDeletion
{
    public static void CleanUp(PlayerCall call)
    {
        var clans = new Clans(call);
        if (clans.MembershipOf(call.Player) is { } member)
            clans.Leave(member);
        // Private chats disappear with the account. Deleting their messages returns unclaimed gifts to their givers.
        foreach (var other in call.Database.Query($"SELECT other FROM dialogs WHERE player = {call.Player}", row => row.GetString(0)))
            new Messages(call).Delete(PrivateChatID.Of(call.Player, other), before: DateTime.MaxValue);
        // In other chats, unclaimed gifts aren't deleted with the messages that contain them. Return them to the player first, so that they're
        // deleted with the player's other items.
        var gifts = call.Database.Query(
            $"SELECT number FROM messages WHERE sender = {call.Player} AND content = {(int)MessageContent.ITEM}",
            row => row.GetInt64(0)
        );
        foreach (var gift in gifts)
            new ItemsInTransit(call).ReturnAll(ItemsInTransit.InMessage(gift.ToString()));
    }
}
