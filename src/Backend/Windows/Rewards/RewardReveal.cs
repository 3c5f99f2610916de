using System.Collections;
using System.Numerics;

namespace Nimbo.UI;

/// <summary>
/// Reveals what the player got: first the items, one by one, then the money, which flies into the bar. A press skips to the end, because
/// the player already owns everything.
/// </summary>
public partial class RewardReveal : RewardDrawer, IPressable
{
    private protected const int MaxColumns = 7;

    /// <summary>Maximum number of rows. Beyond that, rows get longer and tiles smaller.</summary>
    const int MaxRows = 3;

    /// <summary>Number of columns up to which tiles have their largest size.</summary>
    const int ColumnsInLarge = 4;

    const float PopSeconds = 0.28f;
    const float SecondsBetween = 0.1f;

    /// <summary>Maximum time between the first tile and the last one, in seconds.</summary>
    const float MaxTotalSeconds = 0.7f;

    /// <summary>Raised when a common reward appears. Used for sounds.</summary>
    public static readonly Signal OnRewardShown = new();

    /// <summary>Raised when a rare reward appears. Used for sounds.</summary>
    public static readonly Signal OnRareRewardShown = new();

    /// <summary>Raised when a coin reaches the money bar. Used for sounds.</summary>
    public static readonly Signal OnCoinLanded = new();

    [Authored]
    public Button Done = null!;

    /// <summary>Scale of the tiles when there are only a few.</summary>
    public float MaxScale = 1f;

    [Runtime]
    bool isPlaying;

    public override SceneObject? RewardPrefab
    {
        get => base.RewardPrefab ?? NimboScriptable.Get<RevealPrefabs>().Tile;
        set => base.RewardPrefab = value;
    }

    /// <inheritdoc cref="Open(Component, RewardObject)"/>
    public static void Open(Component page, params IEnumerable<GrantRewardResult?> granted) => Open(page, RewardObjects.Combine(granted));

    /// <summary>
    /// Reveals what the player got on a page. If that page is closed by now, the reveal waits until the player isn't busy.
    /// </summary>
    public static void Open(Component page, RewardObject all)
    {
        if (!all.IsEmpty())
            NimboModule.Get<WindowQueue>().Open(page, () => Open(all));
    }

    /// <summary>Opens the reveal, unless the reward is empty.</summary>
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

    /// <summary>Called by the button: skips to the end, or closes the window if everything is shown.</summary>
    public void Continue()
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
            (tile.IsRare ? OnRareRewardShown : OnRewardShown).Invoke();
            yield return Wait.RealSeconds(MathF.Min(SecondsBetween, MaxTotalSeconds / tiles.Count));
        }
        if (FlyMoney(reward, tiles))
            yield return Wait.RealSeconds(FlightSeconds);
        Finish();
    }

    List<RevealTile> ShowSums(RewardObject reward)
    {
        DisplaySums(reward);
        List<string> shown = [.. (reward.BundledItems ?? []).Distinct(), .. (reward.BundledVirtualCurrencies ?? []).Keys];
        var columns = Math.Max(Math.Clamp(shown.Count, 1, MaxColumns), (shown.Count + MaxRows - 1) / MaxRows);
        BundleRoot.GetComponent<GridLayout>()!.Columns = columns;
        BundleRoot.LocalScale = new(
            columns > MaxColumns ? MaxColumns / (float)columns : Math.Clamp(MaxScale * ColumnsInLarge / columns, 1f, MaxScale)
        );
        List<RevealTile> tiles =
        [
            .. LootPool.Where(static tile => tile.ActiveSelf).Select(static tile => tile.GetComponent<RevealTile>()!),
        ];
        foreach (var (tile, thing) in tiles.Zip(shown))
        {
            tile.Transform.LocalScale = Vector3.Zero;
            tile.RewardID = thing;
        }
        return tiles;
    }

    /// <summary>Plays the introduction, before the rewards appear.</summary>
    protected virtual IEnumerator Begin()
    {
        yield return Wait.RealSeconds(0.12f);
    }

    /// <summary>Shows the final state of the introduction.</summary>
    protected virtual void FinishIntroduction() { }

    void Finish()
    {
        isPlaying = false;
        StopAllRoutines();
        Tween.Stop(this);
        FinishIntroduction();
        foreach (var tile in LootPool)
            if (tile.ActiveSelf)
                tile.GetComponent<RevealTile>()!.SkipAnimation();
        foreach (var coin in coins)
            coin.SceneObject.SetActive(false);
        CurrencyPanel.Instance.Alive()?.Hold(this, false);
    }
}
