using System.Numerics;

namespace Nimbo.UI;

public partial class RewardReveal
{
    const float FlightSeconds = 0.42f;
    const int CoinsOfTile = 5;

    /// <summary>Template of the flying coins. It stays hidden.</summary>
    [Authored]
    public Image Coin = null!;

    [Runtime]
    readonly List<Image> coins = [];

    /// <summary>Makes coins fly from the money tiles to the amounts in the bar. Returns false if there are no coins to show.</summary>
    bool FlyMoney(RewardObject reward, List<RevealTile> tiles)
    {
        var money = reward.BundledVirtualCurrencies ?? [];
        if (money.Count == 0 || CurrencyPanel.Instance.Alive() is not { } bar)
            return false;
        var (next, tile) = (0, tiles.Count - money.Count); // Money comes last.
        foreach (var code in money.Keys)
        {
            var from = tiles[tile++].Transform.Position;
            if (bar.CurrenciesUI.Find(item => item.Currency?.Code == code) is not { } item)
                continue;
            for (var i = 0; i < CoinsOfTile; i++)
            {
                if (next == coins.Count)
                    coins.Add(SceneObject.Instantiate(Coin, Coin.Transform.Parent));
                Fly(coins[next++], bar.GetCurrencyIcon(code), from, item.IconImage.Transform.Position, i / (float)CoinsOfTile);
            }
        }
        return next > 0;
    }

    /// <param name="spread">
    /// Variation between coins, 0 to 1. With a higher value, the coin takes longer and curves farther to the right.
    /// </param>
    void Fly(Image coin, Sprite? icon, Vector3 from, Vector3 to, float spread)
    {
        const float bow = 160f;
        coin.SceneObject.SetActive(true);
        coin.Sprite = icon;
        var side = new Vector3((spread - 0.4f) * bow * 2f, -bow, 0f);
        Tween
            .Progress(FlightSeconds * (0.7f + 0.3f * spread), share =>
            {
                coin.Transform.Position = Vector3.Lerp(from, to, share * share) + side * (MathF.Sin(share * MathF.PI) * 0.5f);
                coin.Color = Color.White with { A = MathF.Min((1f - share) * 6f, 1f) };
            })
            .Ease(Easings.Linear)
            .Unscaled()
            .For(this)
            .OnComplete(OnCoinLanded.Invoke);
    }
}
