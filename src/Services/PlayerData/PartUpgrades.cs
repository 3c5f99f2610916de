using System.Globalization;
using System.Text.RegularExpressions;
using Nimbo;

namespace ZarnServices;

/// <summary>Upgrades parts of a car. The payment and the new level belong to one transaction.</summary>
static partial class PartUpgrades
{
    /// <summary>
    /// Raises a part by one level, to the requested one. If the part already has that level, the call is a retry and costs nothing.
    /// </summary>
    public static PartRaiseResult Raise(PlayerCall call, ScriptArguments arguments)
    {
        if (call.Player == GameServerCalls.Account)
            throw new Refusal("Only players can do that.", ErrorCode.NOT_ENOUGH_RIGHTS);
        if (
            PartLevel().Match(arguments.partLevel) is not { Success: true } named
            || Array.Find(UpgradePart.All, part => part.Prefix == named.Groups[1].Value)?.Key is not { } key
        )
            throw new Refusal($"\"{arguments.partLevel}\" is no part of a car.", ErrorCode.INVALID_INPUT);
        var (level, car) = (int.Parse(named.Groups[2].Value, CultureInfo.InvariantCulture), named.Groups[3].Value);
        if (!call.Belongings.Has(call.Player, car))
            throw new Refusal($"The player has no \"{car}\".", ErrorCode.ITEM_NOT_AVAILABLE);

        var result = new PartRaiseResult { Level = level };
        var stored = UserDataCalls.LevelOf(call, key + car);
        if (stored >= level)
            return result;
        if (stored != level - 1)
            throw new Refusal("Parts are upgraded one level at a time.", ErrorCode.INVALID_INPUT);
        Costs.Pay(call, CostOf(call.Content.Item(arguments.partLevel), arguments), result);
        UserDataCalls.SetLevel(call, key + car, level.ToString(CultureInfo.InvariantCulture));
        return result;
    }

    /// <summary>Returns the cost. It includes parts only if the player pays in the item's first currency.</summary>
    static NimboItemDependency CostOf(CatalogItem item, ScriptArguments arguments)
    {
        if (
            item.VirtualCurrencyPrices is not { Count: > 0 } prices
            || !prices.TryGetValue(arguments.currency, out var price)
            || price != arguments.price
        )
            throw new Refusal($"\"{item.ItemId}\" doesn't cost {arguments.price} {arguments.currency}.", ErrorCode.INVALID_INPUT);
        return new()
        {
            CurrencyDependecies = new() { [arguments.currency] = price },
            ItemsDependencies = arguments.currency == prices.First().Key ? PartResources.Read(item.Description) : null,
        };
    }

    [GeneratedRegex(@"^([a-z]+)_(\d)_(car\d+)\z")]
    private static partial Regex PartLevel();
}
