namespace Nimbo;

/// <summary>
/// Sends what the player earns, with one call for everything earned in the same frame. Earnings stay on disk until the service has accepted
/// them, so they survive lost connections and restarts.
/// </summary>
public sealed class NimboEarningsModule : NimboModule
{
    /// <summary>Seconds after which a response is late: the player may have left the page that was going to show the payment.</summary>
    const float PromptSeconds = 2f;

    /// <summary>Seconds to wait before trying again after the service couldn't be reached.</summary>
    const float OfflineRetrySeconds = 5f;

    /// <summary>Seconds to wait before trying again after a temporary refusal, such as for reaching the hourly limit.</summary>
    const float RefusedRetrySeconds = 300f;

    /// <summary>Wait after a permanent refusal. Only another version of the service might accept the earning.</summary>
    const float UntilNextSignIn = float.PositiveInfinity;

    /// <summary>Maximum number of merged points of one kind. The service refuses more than a player can earn in a few hours.</summary>
    const int MaxMergedPoints = 240;

    /// <param name="written">Completes when the earning is on disk.</param>
    sealed class Waiting(Earning earning, Task written)
    {
        public readonly Earning Earning = earning;
        public readonly float Since = Time.UnscaledNow;
        public readonly Task Written = written;

        /// <summary>Whether the earning may have reached the service. From then on, it must not change.</summary>
        public bool IsSent;

        public bool CanGrow => !IsSent && IsOnlyPoints(Earning);
        public float NotBefore;
        public bool IsDue => Written.IsCompleted && Time.UnscaledNow >= NotBefore;
    }

    FabEarnings FabEarnings = null!;
    NimboProfileModule Profile = null!;
    readonly List<Waiting> waiting = [];
    Earning? current;
    int currentFrame;

    /// <summary>The earning that is being sent, or null. Responses for any other one belong to a player who has signed out.</summary>
    Waiting? sending;

    bool isOffline;

    /// <summary>What the service reported while <see cref="isOffline"/>; null if it wasn't reached.</summary>
    ZarnKit.Phrase? problem;

    float nextTry;

    public Signal<Earning> OnTaken { get; } = new();

    /// <summary>Earnings that were accepted after a delay, maybe of days. The player may not have seen them yet.</summary>
    public List<Earning> DelayedEarnings { get; } = [];

    /// <summary>Unlocked stages that the service doesn't know about yet.</summary>
    public IEnumerable<OpenedStage> PendingStages =>
        (current is null ? [] : current.Opened).Concat(waiting.SelectMany(static one => one.Earning.Opened));

    protected override void Init()
    {
        FabEarnings = FabExecuter.Get<FabEarnings>();
        Profile = Get<NimboProfileModule>();
        Get<NimboAuthModule>().OnLoginEvent.AddListener(LoadStored);
        // Not a component's routine, because sending must continue after the scene has ended.
        Game.Current.ServicesDue += Work;
    }

    // ---- Earning ----

    /// <param name="things">Amounts before boosters.</param>
    public Earning Pay(IEnumerable<EarnedThing> things)
    {
        foreach (var thing in things)
        {
            Current.Things.Add(thing);
            Current.Expected.Add(WithBoosters(thing));
        }
        return Current;
    }

    static EarnedThing WithBoosters(EarnedThing thing)
    {
        var now = Now;
        var active = Get<NimboInventoryModule>().InventoryCache.Values.Where(item => item.Expiration > now);
        var factor = BoosterEffect.FactorOf(
            thing.Type,
            NimboScriptable.Get<BoosterEffects>().ByItem,
            active.Select(static item => item.PlayFabInstance)
        );
        return new()
        {
            Type = thing.Type,
            Count = (int)Math.Min((long)thing.Count * factor, int.MaxValue),
            Factor = factor,
        };
    }

    /// <summary>Pays exactly the same amount of cash again.</summary>
    public void Double(Earning earning) =>
        Enqueue(
            new()
            {
                Id = earning.Id,
                Player = earning.Player,
                IsDoubled = true,
            }
        );

    public void Open(string key, string value) => Current.Opened.Add(new() { Key = key, Value = value });

    /// <param name="counterID">ID of a task, or of another counter of what the player has done.</param>
    public void Count(string counterID, int points) => Current.Points[counterID] = Current.Points.GetValueOrDefault(counterID) + points;

    static DateTime Now => Game.Current.Clock.UtcNow;

    Earning Current
    {
        get
        {
            if (current is null)
            {
                current = new() { Player = Profile.ProfileID, EarnedAt = Now };
                currentFrame = Time.Frame;
            }
            return current;
        }
    }

    // ---- Keeping and sending ----

    void Enqueue(Earning earning)
    {
        if (earning.Player.Length == 0)
            return; // No player is signed in, as in a test scene.
        earning.IsDelayed = isOffline;
        earning.Problem = problem;
        if (TryMerge(earning))
            return;
        var disk = StoredEarnings.ForCurrentService();
        waiting.Add(new(earning, Background.Run(() => disk.Add(earning))));
    }

    static bool IsOnlyPoints(Earning earning) => earning is { IsDoubled: false, Things.Count: 0, Opened.Count: 0 };

    /// <summary>
    /// Adds the points to an earlier earning that hasn't been sent yet. Otherwise, an evening offline would lead to a separate call for
    /// each minute played and each kilometer driven.
    /// </summary>
    bool TryMerge(Earning earning)
    {
        if (!IsOnlyPoints(earning) || waiting.FindLastIndex(static one => one.CanGrow) is not (>= 0 and var index))
            return false;
        var earlier = waiting[index];
        // Create a new earning, because another thread may still be writing the earlier one.
        var merged = new Earning
        {
            Player = earning.Player,
            IsDelayed = earning.IsDelayed,
            Points = new(earlier.Earning.Points),
        };
        foreach (var (counterID, points) in earning.Points)
            merged.Points[counterID] = merged.Points.GetValueOrDefault(counterID) + points;
        if (merged.Points.Values.Max() > MaxMergedPoints)
            return false;
        waiting[index] = new(merged, Replace(earlier, merged));
        return true;
    }

    static async Task Replace(Waiting earlier, Earning merged)
    {
        var disk = StoredEarnings.ForCurrentService();
        await earlier.Written;
        await Background.Run(() => disk.Replace(earlier.Earning, merged));
    }

    void FinishCurrent()
    {
        if (current is not { } earning)
            return;
        current = null;
        Enqueue(earning);
    }

    /// <summary>Called once per frame.</summary>
    void Work()
    {
        if (current is not null && currentFrame != Time.Frame)
            FinishCurrent();
        if (
            sending is not null
            || waiting.Count == 0
            || Time.UnscaledNow < nextTry
            || !PlayFabClientAPI.IsClientLoggedIn()
            || waiting.Find(static one => one.IsDue) is not { } next
        )
            return;
        sending = next;
        next.IsSent = true;
        FabEarnings
            .Take(next.Earning, next.Earning.EarnedAt is { } earnedAt ? Now - earnedAt : TimeSpan.Zero)
            .Send(
                answer =>
                {
                    if (sending != next)
                        return;
                    sending = null;
                    isOffline = false;
                    problem = null;
                    next.Earning.IsDelayed |= Time.UnscaledNow - next.Since > PromptSeconds;
                    waiting.Remove(next);
                    Accept(next.Earning, answer);
                },
                error =>
                {
                    if (sending != next)
                        return;
                    sending = null;
                    next.Earning.IsDelayed = true;
                    if (!isOffline)
                        Log.Warning($"Earnings can't be delivered yet: {error.Message}");
                    // If only this earning was refused, others may still be accepted. Without a connection, none will be.
                    if (error.NimboCode == ErrorCode.UNKNOWN)
                    {
                        isOffline = true;
                        problem = error.IsUnanswered ? null : error.ForPlayer;
                        next.Earning.Problem = problem;
                        nextTry = Time.UnscaledNow + OfflineRetrySeconds;
                    }
                    else
                        next.NotBefore =
                            Time.UnscaledNow + (error.NimboCode == ErrorCode.ACTION_BLOCKED ? RefusedRetrySeconds : UntilNextSignIn);
                }
            );
    }

    void Accept(Earning earning, EarningAnswer answer)
    {
        var disk = StoredEarnings.ForCurrentService();
        Background.Run(() => disk.Remove(earning));
        earning.Answer = answer;
        if (answer.Things.Count > 0)
            Get<NimboCurrencyModule>().ChangeRequest([.. answer.Things.Select(static thing => thing.Type)]);
        if (answer.Instances.Count > 0)
            Get<NimboInventoryModule>().AddRequest([.. answer.Instances.Select(PlayfabUtils.ToNimboInventoryItem)]);
        if (answer.Level is { } level)
            Profile.TakeLevel(level, new() { IsSuccess = true });
        if (earning.IsDelayed && answer.Things.Count > 0)
            DelayedEarnings.Add(earning);
        OnTaken.Raise(earning);
    }

    // ---- The player ----

    /// <summary>Loads the player's earnings that the service hasn't accepted yet.</summary>
    void LoadStored(NimboLoginResult login)
    {
        if (!login.IsSuccess)
            return;
        foreach (var earning in StoredEarnings.ForCurrentService().Read())
        {
            if (earning.Player != login.ProfileID || waiting.Exists(one => one.Earning.IsSameAs(earning)))
                continue;
            earning.IsDelayed = true;
            waiting.Add(new(earning, Task.CompletedTask) { IsSent = true });
        }
    }

    protected override void OnLogout()
    {
        FinishCurrent();
        waiting.Clear();
        DelayedEarnings.Clear();
        sending = null;
        isOffline = false;
        problem = null;
        nextTry = 0f;
    }
}
