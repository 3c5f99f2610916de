using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// Shows rewards that were paid late, for example because the connection was down. They appear once the player is in the garage, even if
/// the game has been restarted since.
/// </summary>
public sealed class LatePay : Component
{
    static List<Earning> Late => NimboModule.Get<NimboEarningsModule>().DelayedEarnings;

    protected override void OnFrame()
    {
        if (Late.Count == 0 || !QuietMoment.IsNow)
            return;
        var untold = Late.FindAll(static one => !one.IsTold);
        var all = RewardObjects.Combine(untold.Select(static one => one.Answer?.Level?.NewLevelReward));
        foreach (var thing in untold.SelectMany(static one => one.Sums))
        {
            if (Enum.IsDefined(typeof(CurrencyPanel.CurrencyEnum), thing.Type))
                all.BundledVirtualCurrencies![thing.Type] = all.BundledVirtualCurrencies.GetValueOrDefault(thing.Type) + (uint)thing.Count;
            else if (thing.Type != EarnedThing.Experience)
                all.BundledItems!.AddRange(Enumerable.Repeat(thing.Type, thing.Count));
        }
        Late.Clear();
        RewardReveal.Open(all);
    }
}
