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
        // Unclaimed gifts aren't deleted with the messages that contain them, and private chats disappear with the account. Return all of
        // these gifts first: the player's own are then deleted with their other items, and friends get theirs back.
        var gifts = call.Database.Query(
            $"""
            SELECT number FROM messages WHERE content = {(int)MessageContent.ITEM} AND (sender = {call.Player} OR chat IN
                (SELECT CASE WHEN player < other THEN player || other ELSE other || player END FROM dialogs WHERE player = {call.Player}))
            """,
            row => row.GetInt64(0)
        );
        foreach (var gift in gifts)
            new ItemsInTransit(call).ReturnAll(ItemsInTransit.InMessage(gift.ToString()));
    }
}
