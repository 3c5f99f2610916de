using Nimbo;
using ZarnNetwork;

namespace ZarnServices;

/// <summary>
/// One address from which games call. Several players may share it, so they take turns: players who call nonstop delay only themselves,
/// however many lines they use.
/// </summary>
sealed class CallingMachine(string address)
{
    /// <summary>
    /// Calls in progress at the same time. The service handles one after another, so other machines never wait for more than these.
    /// </summary>
    const int MostUnderway = 2;

    const double PasswordsPerMinute = 30.0;
    const double WrongPasswordsPerMinute = 6.0;

    /// <summary>Average limit for responses.</summary>
    const double BytesPerSecond = 1e6;

    /// <summary>Responses allowed at once: a starting game is sent 1.1 MB, and a whole school may start at the same time.</summary>
    const double MostBytes = 80e6;

    /// <summary>Sessions that were sent no more than this in the last minute aren't held up when the machine exceeds its limit.</summary>
    const long FewBytes = 3_000_000;

    readonly Allowance passwords = new(PasswordsPerMinute / 60.0, PasswordsPerMinute);
    readonly Allowance wrongPasswords = new(WrongPasswordsPerMinute / 60.0, WrongPasswordsPerMinute);
    readonly Allowance sent = new(BytesPerSecond, MostBytes);

    /// <summary>Latest turn of each session, by its token.</summary>
    readonly Dictionary<string, long> turns = [];

    /// <summary>Bytes sent to each session, by its token.</summary>
    readonly Dictionary<string, long> sentTo = [];

    readonly HashSet<string> sessionsUnderway = [];
    int underway;
    long turn;

    public string Address => address;
    public List<CallingLine> Lines { get; } = [];

    /// <summary>Returns the line that has waited longest, counting the turns of its session. Returns null while no line may call.</summary>
    public CallingLine? NextInTurn(double now)
    {
        if (underway >= MostUnderway)
            return null;
        var maySendMuch = sent.Has(now);
        return Lines
            .Where(line =>
                line is { IsUnderway: false, Next: { } call }
                && !sessionsUnderway.Contains(call.Token)
                && (maySendMuch || sentTo.GetValueOrDefault(call.Token) <= FewBytes)
            )
            .MinBy(LastTurnOf);
    }

    /// <summary>
    /// Returns the latest turn of the line or its session, so that neither a second line nor a made-up token gets extra turns.
    /// </summary>
    long LastTurnOf(CallingLine line) => Math.Max(line.LastTurn, turns.GetValueOrDefault(line.Next!.Token));

    public void Begin(CallingLine line, ServiceCall call)
    {
        underway++;
        line.IsUnderway = true;
        line.LastTurn = ++turn;
        if (call.Token.Length == 0)
            return;
        sessionsUnderway.Add(call.Token);
        turns[call.Token] = turn;
    }

    public void End(CallingLine line, ServiceCall call)
    {
        underway--;
        line.IsUnderway = false;
        sessionsUnderway.Remove(call.Token);
    }

    public void CountSent(ServiceCall call, double now, int bytes)
    {
        sent.Take(now, bytes);
        if (call.Token.Length > 0)
            sentTo[call.Token] = sentTo.GetValueOrDefault(call.Token) + bytes;
    }

    /// <summary>Whether another password may be checked. Each check takes long, and may be a guess.</summary>
    public bool TakePassword(double now)
    {
        if (!passwords.Has(now) || !wrongPasswords.Has(now))
            return false;
        passwords.Take(now);
        return true;
    }

    public void NoteWrongPassword(double now) => wrongPasswords.Take(now);

    /// <summary>Forgets old turns. Returns false if nothing about the machine needs to be remembered.</summary>
    public bool Tidy(double now)
    {
        turns.Clear();
        sentTo.Clear();
        return Lines.Count > 0 || underway > 0 || !sent.IsFull(now) || !passwords.IsFull(now) || !wrongPasswords.IsFull(now);
    }
}
