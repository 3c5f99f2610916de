using ZarnEngine;

namespace ZarnServices;

/// <summary>Ads without an ad service: a placeholder for five seconds, then the reward. Tests choose the outcome.</summary>
public sealed class LocalAdverts : IAdverts
{
    public const float CardSeconds = 5f;

    readonly Game game;
    readonly HashSet<(AdvertFormat, string)> ready = [];
    readonly Queue<Action> answers = new();

    /// <summary>
    /// Events that nobody has received yet. They are kept because a hard reset removes the listener for a while, and no reward may get
    /// lost.
    /// </summary>
    readonly Queue<AdvertEvent> unreported = new();

    AdvertCard? card;
    AdvertFormat shown;
    float secondsLeft;

    public LocalAdverts(Game game)
    {
        this.game = game;
        game.ServicesDue += Run;
    }

    public event Action? Initialized;
    public event Action<AdvertEvent>? StepReached;

    /// <summary>Outcome of loading and showing ads. A change also affects an ad that is already visible.</summary>
    public AdvertOutcome Outcome { get; set; }

    public void Initialize(string key) => answers.Enqueue(() => Initialized?.Invoke());

    public void Load(AdvertFormat format, string unit) =>
        answers.Enqueue(() =>
        {
            if (Outcome == AdvertOutcome.FailsToLoad)
            {
                Report(AdvertStep.LoadFailed, format, "NoFill");
                return;
            }
            ready.Add((format, unit));
            Report(AdvertStep.Loaded, format);
        });

    public bool IsReady(AdvertFormat format, string unit) => ready.Contains((format, unit));

    public void Show(AdvertFormat format, string unit)
    {
        if (!ready.Remove((format, unit)) || secondsLeft > 0f)
            return;
        answers.Enqueue(() =>
        {
            if (Outcome == AdvertOutcome.FailsToShow)
            {
                Report(AdvertStep.DisplayFailed, format, "NoSpace");
                return;
            }
            shown = format;
            secondsLeft = CardSeconds;
            Report(AdvertStep.Displayed, format);
        });
    }

    public void SetBannerVisible(AdvertBanner banner, string unit, bool visible) { }

    /// <summary>Closes the ad without a reward, as the cross on the card does.</summary>
    public void CloseEarly()
    {
        if (secondsLeft > 0f)
            End(rewarded: false);
    }

    void Run()
    {
        ReportAll();
        for (var count = answers.Count; count > 0; count--)
            answers.Dequeue()();
        if (secondsLeft <= 0f)
            return;

        // A hard reset destroys the card with all other objects. The ad continues on a new card.
        if (!card)
            card = AdvertCard.Open(this);
        secondsLeft -= Time.UnscaledDelta;
        card.Show(secondsLeft);
        if (secondsLeft <= 0f)
            End(Outcome != AdvertOutcome.ClosedEarly);
    }

    void End(bool rewarded)
    {
        secondsLeft = 0f;
        if (card)
            EngineObject.Destroy(card.SceneObject);
        card = null;
        if (rewarded && shown == AdvertFormat.Rewarded)
            Report(AdvertStep.RewardReceived, shown);
        Report(AdvertStep.Hidden, shown);
    }

    void Report(AdvertStep step, AdvertFormat format, string error = "")
    {
        unreported.Enqueue(new(format, step, error));
        ReportAll();
    }

    void ReportAll()
    {
        while (StepReached is { } tell && !game.IsQuitRequested && unreported.TryDequeue(out var news))
            tell(news);
    }
}
