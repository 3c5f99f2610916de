namespace Nimbo;

/// <remarks>
/// On a bad connection, a request or its response can get lost. The client then sends the call again. A call that mustn't be carried out
/// twice has an ID, by which the service recognizes it. Callers get an error only if the last attempt fails, too.
/// </remarks>
public sealed partial class ServiceClient
{
    /// <summary>Time between a failed attempt and the next one, in seconds.</summary>
    const float PauseSeconds = 0.5f;

    /// <summary>
    /// Time in which a call that has failed is sent again, in seconds. No attempt lasts beyond <see cref="ServiceCall.MaxTimeout"/> after the
    /// first one was sent.
    /// </summary>
    const float MaxRepeatSeconds = 5f;

    /// <summary>
    /// Time after the first failure in which the same click counts as another attempt, in seconds. The service keeps its responses longer.
    /// </summary>
    const float LostIdSeconds = 60f;

    /// <summary>
    /// IDs of calls that were started by a click and got no response. The key is the content of the call. The service may have carried out
    /// such a call, so if the player tries again, the new call gets the same ID and isn't carried out twice.
    /// </summary>
    readonly Dictionary<string, (string Id, float Until)> lostIds = [];

    readonly List<string> failing = [];
    readonly List<Repeat> repeats = [];
    int lostCalls;

    sealed record Repeat(string Function, float Due, Action Send);

    enum Loss
    {
        None,
        Request,
        Response,
    }

    /// <summary>Simulates a slow connection.</summary>
    public float LatencySeconds { get; set; }

    /// <summary>Simulates a lost connection: calls don't reach the service, and responses don't reach the game.</summary>
    public bool IsCutOff { get; set; }

    /// <summary>Simulates a bad connection: the first attempt of each call gets lost, either on its way or on the way back.</summary>
    public bool LosesFirstAttempts { get; set; }

    /// <summary>Simulates a failure: the next call with this name, or of this cloud function, fails and isn't sent again.</summary>
    public void FailNext(string name) => failing.Add(name);

    Loss LossOf<T>(Outgoing<T> call)
    {
        if (IsCutOff)
            return Loss.Request;
        if (!LosesFirstAttempts || call.Attempts > 1)
            return Loss.None;
        // Never lose the response to a sign-in. It contains secrets, so the service doesn't store it, and couldn't send it again.
        return ++lostCalls % 2 == 0 && call.NeedsSession ? Loss.Response : Loss.Request;
    }

    /// <summary>Sends the call again after a pause. Returns false if it mustn't be repeated, or has been tried long enough.</summary>
    bool RepeatLater<T>(Outgoing<T> call, PlayFabError error)
    {
        // Never repeat a registration: the first attempt may have succeeded, and a second one would be refused because the name is taken.
        if (call.Request is RegisterPlayFabUserRequest || TimeLeft(call) <= TimeSpan.Zero)
            return false;
        // Connecting takes several seconds if nobody responds, so these seconds count, too. A response that was on its way when the service
        // went away is worth another attempt, however long it took.
        call.RepeatingSince ??= error.IsUnreachable ? call.FirstSent : Time.UnscaledNow;
        if (Time.UnscaledNow - call.RepeatingSince > MaxRepeatSeconds)
            return false;
        repeats.Add(new(call.Function, Time.UnscaledNow + PauseSeconds, Send));
        return true;

        void Send()
        {
            if (call.SignOuts == signOutCount)
                Transmit(call);
            else
                Fail(call, SignedOut, isAnswered: false);
        }
    }

    static TimeSpan TimeLeft<T>(Outgoing<T> call) => ServiceCall.MaxTimeout - TimeSpan.FromSeconds(Time.UnscaledNow - call.FirstSent);

    /// <summary>Does nothing for calls that need no session: their requests contain secrets, and their responses aren't kept.</summary>
    void KeepLostId<T>(Outgoing<T> call)
    {
        if (call is not { NeedsSession: true, IsPressed: true, Id.Length: > 0 })
            return;
        var until = call.RepeatableUntil ?? Time.UnscaledNow + LostIdSeconds;
        lostIds[call.Content] = (call.Id, until);
        if (call.Check is { } check)
            lostIds[check.Content] = (check.Id, until);
    }

    /// <summary>Gives the call the ID of an earlier attempt that got no response, or else a new one.</summary>
    void SetId<T>(Outgoing<T> call)
    {
        if (call is { NeedsSession: true, IsPressed: true } && lostIds.Remove(call.Content, out var lost) && Time.UnscaledNow < lost.Until)
            (call.Id, call.RepeatableUntil) = (lost.Id, lost.Until);
        else
            call.Id = Guid.NewGuid().ToString("N");
    }

    void RepeatDue() => SendAgain(static one => one.Due <= Time.UnscaledNow);

    /// <summary>
    /// Sends calls of the function that wait to be sent again. They must reach the service before a newer one does: otherwise, a repeated
    /// choice could replace a later one.
    /// </summary>
    void RepeatEarlier(string function) => SendAgain(one => one.Function == function);

    void SendAgain(Predicate<Repeat> isChosen)
    {
        if (repeats.Count == 0)
            return;
        var chosen = repeats.FindAll(isChosen);
        repeats.RemoveAll(isChosen);
        foreach (var one in chosen)
            Guard(one.Send);
    }
}
