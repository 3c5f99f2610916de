using Nimbo;

namespace ZarnServices;

/// <summary>What a player leaves in good order when his account goes.</summary>
static class Farewell
{
    public static void Of(PlayerCall call)
    {
        var clans = new Clans(call);
        if (clans.MembershipOf(call.Player) is { } member)
            clans.Leave(member);
        // His messages go with him; what nobody has taken out of them is his own again.
        var gifts = call.Database.Query(
            $"""
            SELECT number FROM messages WHERE sender = {call.Player} AND content = {(int)MessageContent.ITEM}
            """,
            row => row.GetInt64(0)
        );
        foreach (var gift in gifts)
            new KeptItems(call).ReturnAll(KeptItems.InMessage(gift.ToString()));
    }
}
