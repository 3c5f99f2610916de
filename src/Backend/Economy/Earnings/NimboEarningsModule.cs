namespace Nimbo;

/// <summary>
/// What play earns. Everything that is earned in the same frame goes out in one call; until the service has taken it, it is kept on
/// the disk for the account that has earned it, however often the line breaks or the game is closed.
/// </summary>
public sealed class NimboEarningsModule : NimboModule
{
    /// <summary>After a call that didn't get through. Seconds.</summary>
    const float PauseWithoutLine = 5f;

    /// <summary>After one that was refused: an hour of play pays a limited sum. Seconds.</summary>
    const float PauseAfterRefusal = 300f;

    /// <summary>After one that asks for what there isn't: another version of the service may know it.</summary>
    const float UntilNextSignIn = float.PositiveInfinity;

    /// <param name="written">It is on the disk once this is over.</param>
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
    bool isSending,
        isLineLost;
    float nextTry;

    public Signal<Earning> OnTaken { get; } = new();

    /// <summary>Taken after a delay, maybe of days: the player may not have seen yet what it was.</summary>
    public List<Earning> Late { get; } = [];

    /// <summary>What the service doesn't know of yet.</summary>
    public IEnumerable<OpenedStage> StillToOpen =>
        (fresh is null ? [] : fresh.Opened).Concat(waiting.SelectMany(static one => one.Earning.Opened));

    protected override void Init()
    {
        FabEarnings = FabExecuter.Get<FabEarnings>();
        Profile = Get<NimboProfileModule>();
        Get<NimboAuthModule>().OnLoginEvent.AddListener(TakeUp);
        // No object's routine: what is earned mustn't end with a scene.
        Game.Current.ServicesDue += Work;
    }

    // ---- Earning ----

    /// <param name="things">Before boosters.</param>
    public Earning Pay(IEnumerable<EarnedThing> things)
    {
        Fresh.Things.AddRange(things);
        return Fresh;
    }

    /// <summary>The same cash again, to the last coin.</summary>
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

    /// <param name="deed">A task's id, or what else grows with what was played.</param>
    public void Count(string deed, int points) => Fresh.Points[deed] = Fresh.Points.GetValueOrDefault(deed) + points;

    Earning Fresh
    {
        get
        {
            if (fresh is null)
                (fresh, freshFrame) = (new() { Player = Profile.ProfileID }, Time.Frame);
            return fresh;
        }
    }

    // ---- Keeping and sending ----

    void Keep(Earning earning)
    {
        if (earning.Player.Length == 0)
            return; // Nobody is signed in, as in a trial.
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

    /// <summary>Once a frame.</summary>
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
                    // Others may be taken all the same; without a line none will.
                    if (error.NimboCode == ErrorCode.UNKNOWN)
                        (isLineLost, nextTry) = (true, Time.UnscaledNow + PauseWithoutLine);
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

    /// <summary>What the last run of the game has left of him.</summary>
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
