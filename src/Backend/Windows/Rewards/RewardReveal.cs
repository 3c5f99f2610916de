using System.Collections;
using System.Numerics;

namespace Nimbo.UI;

/// <summary>
/// Shows what the player got: one thing after the other, then the money flies into the bar. All of it is his already; a
/// press skips to the end.
/// </summary>
public partial class RewardReveal : RewardDrawer, IPressable
{
    private protected const int MostColumns = 7;

    /// <summary>What needs more rows stands smaller in longer ones.</summary>
    const int MostRows = 3;

    /// <summary>Things in a row up to which they stand at their largest.</summary>
    const int ColumnsInLarge = 4;
    const float PopSeconds = 0.28f,
        SecondsBetween = 0.1f,
        LongestRow = 0.7f;

    /// <summary>A thing shows, a rare one shows, money reaches the bar. For whoever plays the sounds.</summary>
    public static readonly Signal Shows = new(),
        ShowsRare = new(),
        Lands = new();

    [Authored]
    public Button Done = null!;

    /// <summary>The tiles' largest scale, where there is room for few large ones.</summary>
    public float Largest = 1f;

    [Runtime]
    bool isPlaying;

    public override SceneObject? RewardPrefab
    {
        get => base.RewardPrefab ?? NimboScriptable.Get<RevealPrefabs>().Tile;
        set => base.RewardPrefab = value;
    }

    public static void Open(params IEnumerable<GrantRewardResult?> granted) => Open(Spoils.Of(granted));

    /// <summary>Nothing opens when nothing was given.</summary>
    public static void Open(RewardObject all)
    {
        if (!all.IsEmpty())
            UIView.ShowWindow(NimboScriptable.Get<RevealPrefabs>().RewardReveal).GetComponent<RewardReveal>()!.Play(all);
    }

    protected override void OnEnabled()
    {
        CurrencyPanel.Instance.Alive()?.ComeForward(this, true);
        CurrencyPanel.Instance.Alive()?.Hold(this, true);
    }

    protected override void OnDisabled()
    {
        isPlaying = false;
        StopAllRoutines();
        CurrencyPanel.Instance.Alive()?.Hold(this, false);
        CurrencyPanel.Instance.Alive()?.ComeForward(this, false);
    }

    public void OnPressed(Pointer pointer)
    {
        if (isPlaying)
            Finish();
    }

    /// <summary>The button: to the end, and from there back.</summary>
    public void GoOn()
    {
        if (isPlaying)
            Finish();
        else
            SceneObject.SetActive(false);
    }

    public void Play(RewardObject reward)
    {
        isPlaying = true;
        CurrencyPanel.Instance.Alive()?.Hold(this, true);
        Tween.Stop(this);
        StopAllRoutines();
        StartRoutine(OneByOne(reward, ShowSums(reward)));
    }

    IEnumerator OneByOne(RewardObject reward, List<RevealTile> tiles)
    {
        yield return Begin();
        foreach (var tile in tiles)
        {
            tile.PopUp(PopSeconds);
            (tile.IsRare ? ShowsRare : Shows).Invoke();
            yield return Wait.RealSeconds(MathF.Min(SecondsBetween, LongestRow / tiles.Count));
        }
        if (FlyMoney(reward, tiles))
            yield return Wait.RealSeconds(FlightSeconds);
        Finish();
    }

    List<RevealTile> ShowSums(RewardObject reward)
    {
        DisplaySums(reward);
        List<string> shown = [.. (reward.BundledItems ?? []).Distinct(), .. (reward.BundledVirtualCurrencies ?? []).Keys];
        var columns = Math.Max(Math.Clamp(shown.Count, 1, MostColumns), (shown.Count + MostRows - 1) / MostRows);
        BundleRoot.GetComponent<GridLayout>()!.Columns = columns;
        BundleRoot.LocalScale = new(
            columns > MostColumns ? MostColumns / (float)columns : Math.Clamp(Largest * ColumnsInLarge / columns, 1f, Largest)
        );
        List<RevealTile> tiles =
        [
            .. LootPool.Where(static tile => tile.ActiveSelf).Select(static tile => tile.GetComponent<RevealTile>()!),
        ];
        foreach (var (tile, thing) in tiles.Zip(shown))
            (tile.Transform.LocalScale, tile.Thing) = (Vector3.Zero, thing);
        return tiles;
    }

    /// <summary>What comes before the things.</summary>
    protected virtual IEnumerator Begin()
    {
        yield return Wait.RealSeconds(0.12f);
    }

    /// <summary>How that looks once it is over.</summary>
    protected virtual void ShowEnd() { }

    void Finish()
    {
        isPlaying = false;
        StopAllRoutines();
        Tween.Stop(this);
        ShowEnd();
        foreach (var tile in LootPool)
            if (tile.ActiveSelf)
                tile.GetComponent<RevealTile>()!.Stand();
        foreach (var coin in coins)
            coin.SceneObject.SetActive(false);
        CurrencyPanel.Instance.Alive()?.Hold(this, false);
    }
}
