namespace Nimbo.UI;

/// <summary>
/// The wheel of the day. The service draws the sector and gives the prize before the strip begins to run; what is seen
/// only leads there.
/// </summary>
public sealed partial class RouletteWindow : Component
{
    [Authored]
    public RouletteScroller Scroller = null!;

    [Authored]
    public Button SpinButton = null!;

    /// <summary>On the button: how many spins are left, or when the next ones come.</summary>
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

    /// <summary>The newest request's number: only that one draws.</summary>
    [Runtime]
    int request;

    protected override void OnCreated()
    {
        (Roulette, Prefabs) = (NimboModule.Get<NimboRouletteModule>(), NimboScriptable.Get<RoulettePrefabs>());
        OfferFigures();
    }

    protected override void OnEnabled()
    {
        CurrencyPanel.Instance.Alive()?.ComeForward(this, true);
        Scroller.HideAll();
        SpinButton.Interactable = false;
        LoadTable();
    }

    /// <summary>A spin ends with the window; its prize is the player's already.</summary>
    protected override void OnDisabled()
    {
        request++;
        IsAnimationNow = false;
        StopAllRoutines();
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
        var own = ++request;
        Roulette.GetRouletteTable(answer =>
        {
            if (own != request)
                return;
            if (answer is not { IsSuccess: true, Table: { } found })
            {
                LoadTrouble.Retry(this, answer.Error!, LoadTable);
                return;
            }
            table = found;
            ItemsCount = table.Positions.Count;
            FillStrip(first: 0);
            ShowSpinsLeft();
        });
    }

    /// <summary>As often round as the run takes, beginning with that sector; an empty table leaves it empty.</summary>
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
        SpinText
            .GetComponent<CountdownLabel>()!
            .Run(
                table.SpinsLeft > 0 ? () => new("Spin ({0})", table.SpinsLeft)
                : table.NextSpinDate is { } date ? () => UntilNextSpin(date)
                : () => "Spin"
            );
    }

    Phrase UntilNextSpin(DateTime date)
    {
        if (Countdown.To(date) > TimeSpan.Zero)
            return new("Next spin in {0}", Countdown.Text(date));
        table.NextSpinDate = null; // Once.
        LoadTable();
        return Phrase.Empty;
    }
}
