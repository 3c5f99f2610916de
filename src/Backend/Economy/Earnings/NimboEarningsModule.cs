namespace Nimbo;

/// <summary>
/// Sends what the player earns. Everything earned in the same frame goes out in one call. It stays on disk, with the account that earned
/// it, until the service has accepted it, so it survives lost connections and restarts.
/// </summary>
public sealed class NimboEarningsModule : NimboModule
{
    /// <summary>Seconds to wait after the service couldn't be reached.</summary>
    const float PauseWithoutLine = 5f;

    /// <summary>Seconds to wait after a refusal, because the service limits the pay for each hour of play.</summary>
    const float PauseAfterRefusal = 300f;

    /// <summary>After asking for something that the service doesn't know. Another version of it may.</summary>
    const float UntilNextSignIn = float.PositiveInfinity;

    /// <param name="written">Completes when the earning is on disk.</param>
    sealed class Waiting(Earning earning, Task written)
    {
        public readonly Earning Earning = earning;
        public float NotBefore;
        public bool IsDue => written.IsCompleted && Time.UnscaledNow >= NotBefore;
    }

    FabEarnings FabEarnings = null!;
    NimboProfileModule Profile = null!;
    readonly List<Waiting> waiting = [];
    Earning? fresh;
    int freshFrame;
    bool isSending;
    bool isLineLost;
    float nextTry;

    public Signal<Earning> OnTaken { get; } = new();

    /// <summary>Earnings that were accepted after a delay, maybe of days. The player may not have seen them yet.</summary>
    public List<Earning> Late { get; } = [];

    /// <summary>Unlocked stages that the service doesn't know about yet.</summary>
    public IEnumerable<OpenedStage> StillToOpen =>
        (fresh is null ? [] : fresh.Opened).Concat(waiting.SelectMany(static one => one.Earning.Opened));

    protected override void Init()
    {
        FabEarnings = FabExecuter.Get<FabEarnings>();
        Profile = Get<NimboProfileModule>();
        Get<NimboAuthModule>().OnLoginEvent.AddListener(TakeUp);
        // Not a component's routine, because sending must continue after the scene has ended.
        Game.Current.ServicesDue += Work;
    }

    // ---- Earning ----

    /// <param name="things">Amounts before boosters.</param>
    public Earning Pay(IEnumerable<EarnedThing> things)
    {
        Fresh.Things.AddRange(things);
        return Fresh;
    }

    /// <summary>Pays exactly the same amount of cash again.</summary>
    public void Double(Earning earning) =>
        Keep(
            new()
            {
                Id = earning.Id,
                Player = earning.Player,
                IsDoubled = true,
            }
        );

    public void Open(string key, string value) => Fresh.Opened.Add(new() { Key = key, Value = value });

    /// <param name="deed">ID of a task, or of another counter of what the player has done.</param>
    public void Count(string deed, int points) => Fresh.Points[deed] = Fresh.Points.GetValueOrDefault(deed) + points;

    Earning Fresh
    {
        get
        {
            if (fresh is null)
            {
                fresh = new() { Player = Profile.ProfileID };
                freshFrame = Time.Frame;
            }
            return fresh;
        }
    }

    // ---- Keeping and sending ----

    void Keep(Earning earning)
    {
        if (earning.Player.Length == 0)
            return; // No player is signed in, as in a test scene.
        earning.IsDelayed = isLineLost;
        var disk = KeptEarnings.OfService();
        waiting.Add(new(earning, Background.Run(() => disk.Add(earning))));
    }

    void Seal()
    {
        if (fresh is not { } earning)
            return;
        fresh = null;
        Keep(earning);
    }

    /// <summary>Called once per frame.</summary>
    void Work()
    {
        if (fresh is not null && freshFrame < Time.Frame)
            Seal();
        if (
            isSending
            || waiting.Count == 0
            || Time.UnscaledNow < nextTry
            || !PlayFabClientAPI.IsClientLoggedIn()
            || waiting.Find(static one => one.IsDue) is not { } next
        )
            return;
        isSending = true;
        FabEarnings
            .Take(next.Earning)
            .Send(
                answer =>
                {
                    isSending = isLineLost = false;
                    if (waiting.Remove(next))
                        Take(next.Earning, answer);
                },
                error =>
                {
                    isSending = false;
                    next.Earning.IsDelayed = true;
                    if (!isLineLost)
                        Log.Warning($"What was earned waits: {error.Message}");
                    // If only this earning was refused, others may still be accepted. Without a connection, none will be.
                    if (error.NimboCode == ErrorCode.UNKNOWN)
                    {
                        isLineLost = true;
                        nextTry = Time.UnscaledNow + PauseWithoutLine;
                    }
                    else
                        next.NotBefore =
                            Time.UnscaledNow + (error.NimboCode == ErrorCode.ACTION_BLOCKED ? PauseAfterRefusal : UntilNextSignIn);
                }
            );
    }

    void Take(Earning earning, EarningAnswer answer)
    {
        var disk = KeptEarnings.OfService();
        Background.Run(() => disk.Remove(earning));
        earning.Answer = answer;
        if (answer.Things.Count > 0)
            Get<NimboCurrencyModule>().ChangeRequest([.. answer.Things.Select(static thing => thing.Type)]);
        if (answer.Instances.Count > 0)
            Get<NimboInventoryModule>().AddRequest([.. answer.Instances.Select(PlayfabUtils.ToNimboInventoryItem)]);
        if (answer.Level is { } level)
            Profile.TakeLevel(level, new() { IsSuccess = true });
        if (earning.IsDelayed && answer.Things.Count > 0)
            Late.Add(earning);
        OnTaken.Raise(earning);
    }

    // ---- The player ----

    /// <summary>Loads the player's earnings that earlier runs of the game couldn't deliver.</summary>
    void TakeUp(NimboLoginResult login)
    {
        if (!login.IsSuccess)
            return;
        foreach (var earning in KeptEarnings.OfService().Read())
        {
            if (earning.Player != login.ProfileID || waiting.Exists(one => one.Earning.IsSameAs(earning)))
                continue;
            earning.IsDelayed = true;
            waiting.Add(new(earning, Task.CompletedTask));
        }
    }

    protected override void OnLogout()
    {
        Seal();
        waiting.Clear();
        Late.Clear();
        isLineLost = false;
    }
}
