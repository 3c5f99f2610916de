using System.Security.Cryptography;
using Nimbo;

namespace ZarnServices;

/// <summary>The things that players own. Every gain and loss writes a line in the ledger.</summary>
public sealed class Belongings(Database database, string reason, DateTime now)
{
    /// <summary>In the order in which the player got them; what has expired is gone.</summary>
    public List<ItemInstance> Of(string player)
    {
        var all = database.Query($"SELECT record FROM items WHERE player = {player} ORDER BY number", Read);
        foreach (var expired in all.Where(item => item.Expiration <= now))
            Remove(player, expired);
        all.RemoveAll(item => item.Expiration <= now);
        return all;
    }

    public ItemInstance? Find(string player, string instance) =>
        database.First($"SELECT record FROM items WHERE player = {player} AND instance = {instance}", Read) is { } item
        && !(item.Expiration <= now)
            ? item
            : null;

    /// <summary>At least one of the kind.</summary>
    public bool Has(string player, string item) =>
        database.Query($"SELECT record FROM items WHERE player = {player} AND item = {item}", Read).Exists(one => !(one.Expiration <= now));

    public ItemInstance Get(string player, string instance) =>
        Find(player, instance) ?? throw new Refusal("The player doesn't own that item.", ErrorCode.ITEM_INSTANCE_NOT_FOUND);

    /// <summary>A stackable item with uses joins the instance that the player has. Without a price it is a gift.</summary>
    /// <param name="begin">From when on the time of a thing that expires counts.</param>
    public ItemInstance Give(
        string player,
        CatalogItem item,
        string catalogVersion = "NimboItems",
        uint price = 0,
        string currency = "",
        DateTime? begin = null
    )
    {
        var uses = item.Consumable?.UsageCount is > 0 and var count ? (int)count : (int?)null;
        if (
            item.IsStackable
            && uses is not null
            && Of(player).Find(one => one.ItemId == item.ItemId && one.CatalogVersion == catalogVersion && one.RemainingUses is not null)
                is { } stack
        )
        {
            stack.RemainingUses += uses;
            Save(player, stack);
            Record(player, item.ItemId, uses.Value);
            return stack;
        }
        var made = new ItemInstance
        {
            ItemId = item.ItemId,
            ItemInstanceId = RandomNumberGenerator.GetHexString(16),
            CatalogVersion = catalogVersion,
            DisplayName = item.DisplayName,
            ItemClass = item.ItemClass,
            PurchaseDate = now,
            Expiration = item.Consumable?.UsagePeriod is > 0 and var seconds ? (begin ?? now).AddSeconds(seconds) : null,
            RemainingUses = uses,
            UnitPrice = price,
            UnitCurrency = currency,
        };
        Receive(player, made);
        return made;
    }

    /// <summary>A thing that nobody has at the moment.</summary>
    internal void Receive(string player, ItemInstance item)
    {
        database.Execute(
            $"""
            INSERT INTO items (instance, player, item, number, record)
            VALUES ({item.ItemInstanceId}, {player}, {item.ItemId}, (SELECT COALESCE(MAX(number), 0) + 1 FROM items), {JsonPlugin.ToJson(
                item
            )})
            """
        );
        Record(player, item.ItemId, item.RemainingUses ?? 1);
    }

    /// <summary>After a change of its data; a change of its uses goes through <see cref="Consume"/>.</summary>
    public void Save(string player, ItemInstance item) =>
        database.Execute(
            $"UPDATE items SET record = {JsonPlugin.ToJson(item)} WHERE player = {player} AND instance = {item.ItemInstanceId}"
        );

    /// <summary>Takes uses away; the last one takes the item. Returns what is left.</summary>
    public int Consume(string player, ItemInstance item, int uses)
    {
        if (uses <= 0)
            throw new Refusal("The number of uses must be positive.", ErrorCode.INVALID_INPUT);
        return ChangeUses(player, item, -uses);
    }

    /// <summary>Adds uses, or takes some away.</summary>
    public int ChangeUses(string player, ItemInstance item, int by)
    {
        var left = (int)Math.Min((item.RemainingUses ?? 1) + (long)by, int.MaxValue);
        if (left < 0)
            throw new Refusal("The item hasn't that many uses left.", ErrorCode.INVALID_INPUT);
        item.RemainingUses = left;
        if (left > 0)
            Save(player, item);
        else
            database.Execute($"DELETE FROM items WHERE player = {player} AND instance = {item.ItemInstanceId}");
        Record(player, item.ItemId, by);
        return left;
    }

    public void Remove(string player, ItemInstance item)
    {
        database.Execute($"DELETE FROM items WHERE player = {player} AND instance = {item.ItemInstanceId}");
        Record(player, item.ItemId, -(item.RemainingUses ?? 1));
    }

    internal void Record(string player, string item, int change) =>
        database.Execute(
            $"""
            INSERT INTO ledger (at, player, kind, what, change, reason) VALUES ({now}, {player}, 'item', {item}, {change}, {reason})
            """
        );

    static ItemInstance Read(Microsoft.Data.Sqlite.SqliteDataReader row) => JsonPlugin.FromJson<ItemInstance>(row.GetString(0));
}
