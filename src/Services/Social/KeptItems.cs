using Microsoft.Data.Sqlite;
using Nimbo;

namespace ZarnServices;

/// <summary>
/// Things that belong to no player for a while: in a message, or in a clan's chest. Each has one owner at any moment, and
/// the ledger tells every step.
/// </summary>
sealed class KeptItems(PlayerCall call)
{
    public static string InMessage(string message) => "message-" + message;

    public List<ItemInstance> Of(string keeper) =>
        call
            .Database.Query($"SELECT record FROM kept_items WHERE keeper = {keeper} ORDER BY number", Read)
            .FindAll(item => !(item.Expiration <= call.Now));

    /// <summary>From the caller. Only what the catalogue lets go.</summary>
    public ItemInstance Take(string keeper, string instance)
    {
        var item = call.Belongings.Get(call.Player, instance);
        if (!call.Content.Item(item.ItemId).IsTradable)
            throw new Refusal("This can't be given away.", ErrorCode.ITEM_NOT_AVAILABLE);
        call.Belongings.Remove(call.Player, item);
        Keep(keeper, call.Player, item);
        return item;
    }

    /// <summary>Something new, from nobody.</summary>
    public void Keep(string keeper, string giver, ItemInstance item)
    {
        call.Database.Execute(
            $"""
            INSERT INTO kept_items (instance, keeper, giver, number, record) VALUES ({item.ItemInstanceId}, {keeper}, {giver},
                (SELECT COALESCE(MAX(number), 0) + 1 FROM kept_items), {JsonPlugin.ToJson(item)})
            """
        );
        call.Belongings.Record(keeper, item.ItemId, item.RemainingUses ?? 1);
    }

    /// <summary>Null when somebody was faster, or its time is over.</summary>
    public ItemInstance? Hand(string keeper, string instance, string player)
    {
        if (call.Database.First($"SELECT record FROM kept_items WHERE keeper = {keeper} AND instance = {instance}", Read) is not { } item)
            return null;
        Drop(keeper, item);
        if (item.Expiration <= call.Now)
            return null;
        // The time of a thing that nobody had begins with its first owner.
        if (item.Expiration is null && call.Content.Item(item.ItemId).Consumable?.UsagePeriod is > 0 and var seconds)
            item.Expiration = call.Now.AddSeconds(seconds);
        call.Belongings.Receive(player, item);
        return item;
    }

    /// <summary>Each thing to who gave it. What a giver who is gone left behind is gone, too.</summary>
    public void ReturnAll(string keeper)
    {
        foreach (
            var (item, giver) in call.Database.Query($"SELECT record, giver FROM kept_items WHERE keeper = {keeper} ORDER BY number", row =>
                (Read(row), row.GetString(1))
            )
        )
        {
            if (call.Players.Find(giver) is not null)
                Hand(keeper, item.ItemInstanceId, giver);
            else
                Drop(keeper, item);
        }
    }

    void Drop(string keeper, ItemInstance item)
    {
        call.Database.Execute($"DELETE FROM kept_items WHERE instance = {item.ItemInstanceId}");
        call.Belongings.Record(keeper, item.ItemId, -(item.RemainingUses ?? 1));
    }

    static ItemInstance Read(SqliteDataReader row) => JsonPlugin.FromJson<ItemInstance>(row.GetString(0));
}
