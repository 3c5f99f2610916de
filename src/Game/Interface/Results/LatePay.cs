using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// What was earned while the line was down, and has arrived since: the player sees it in his garage, be it in another run of the game.
/// </summary>
public sealed class LatePay : Component
{
    static List<Earning> Late => NimboModule.Get<NimboEarningsModule>().Late;

    protected override void OnFrame()
    {
        if (Late.Count == 0 || !CanShow)
            return;
        var untold = Late.FindAll(static one => !one.IsTold);
        var all = Spoils.Of(untold.Select(static one => one.Answer?.Level?.NewLevelReward));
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

    /// <summary>Not over a drive, nor over a lesson.</summary>
    static bool CanShow =>
        GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: false }
        && Game.Current.Figures.TryRead("garageReady", out var isReady)
        && isReady == 1.0
        && PrefManager._Instance.Alive()?.GetTutorialLevel() == TutorialLevel.Over;
}
