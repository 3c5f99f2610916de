namespace Nimbo.UI;

/// <summary>
/// The prize wheel. The service chooses the sector and grants the prize before the strip starts to move; the animation only shows the
/// result.
/// </summary>
public sealed partial class RouletteWindow : Component
{
    [Authored]
    public RouletteScroller Scroller = null!;

    [Authored]
    public Button SpinButton = null!;

    /// <summary>Label of the button: the number of spins left, or the time until the next ones.</summary>
    [Authored]
    public TextLabel SpinText = null!;

    public int AnimationCircleCount = 1;
    public float AnimationSpeed = 3000f;
    public int MinPoolCount = 30;

    [Runtime]
    public IRoulette Roulette { get; private set; } = null!;

    [Runtime]
    public RoulettePrefabs Prefabs { get; private set; } = null!;

    [Runtime]
    public List<RoulettePosition> CachePositions { get; private set; } = [];

    [Runtime]
    public List<SceneObject> CacheSlots { get; private set; } = [];

    [Runtime]
    public int ItemsCount { get; private set; }

    [Runtime]
    public bool IsAnimationNow { get; private set; }

    [Runtime]
    RouletteTable table = new();

    /// <summary>Number of the latest request. Responses to older ones are ignored.</summary>
    [Runtime]
    int latestRequest;

    protected override void OnCreated()
    {
        Roulette = NimboModule.Get<NimboRouletteModule>();
        Prefabs = NimboScriptable.Get<RoulettePrefabs>();
        OfferFigures();
    }

    protected override void OnEnabled()
    {
        CurrencyPanel.Instance.Alive()?.ComeForward(this, true);
        Scroller.HideAll();
        SpinButton.Interactable = false;
        LoadTable();
    }

    /// <summary>Ends a running spin. The player already owns the prize, and sees it later.</summary>
    protected override void OnDisabled()
    {
        latestRequest++;
        IsAnimationNow = false;
        StopAllRoutines();
        RevealPrize();
        CurrencyPanel.Instance.Alive()?.Hold(this, false);
        CurrencyPanel.Instance.Alive()?.ComeForward(this, false);
    }

    public void OnCloseWindow()
    {
        if (!IsAnimationNow)
            SceneObject.SetActive(false);
    }

    void LoadTable()
    {
        var thisRequest = ++latestRequest;
        Roulette.GetRouletteTable(answer =>
        {
            if (thisRequest != latestRequest)
                return;
            if (answer is not { IsSuccess: true, Table: { } found })
            {
                PageReloader.Retry(this, answer.Error!, LoadTable);
                return;
            }
            table = found;
            ItemsCount = table.Positions.Count;
            FillStrip(first: 0);
            ShowSpinsLeft();
        });
    }

    /// <summary>Fills the strip with enough rounds for a spin, starting with this sector. Without sectors, it stays empty.</summary>
    void FillStrip(int first)
    {
        CachePositions = [];
        if (ItemsCount == 0)
            return;
        var sectors = table.Positions.Skip(first).Concat(table.Positions.Take(first)).ToList();
        var rounds = MinPoolCount > ItemsCount ? 1 + (MinPoolCount + ItemsCount - 1) / ItemsCount : 1;
        if (!Scroller.IsInited)
            Scroller.SetPoolCount(rounds * ItemsCount);
        for (var i = 0; i < rounds * (AnimationCircleCount + 1); i++)
            CachePositions.AddRange(sectors);
        Scroller.ResetPosition();
        CacheSlots = Scroller.Spawn(Prefabs.RouletteSlot, CachePositions);
    }

    void ShowSpinsLeft()
    {
        SpinButton.Interactable = !IsAnimationNow && ItemsCount > 0 && table.SpinsLeft > 0;
        var label = SpinText.GetComponent<CountdownLabel>()!;
        if (table.SpinsLeft > 0)
            label.Run(() => new("Spin ({0})", table.SpinsLeft));
        else if (table.NextSpinDate is { } next)
            label.CountDownTo(next, date => new("Next spin in {0}", Countdown.Text(date)), LoadTable);
        else
            label.Run(() => "Spin");
    }
}
