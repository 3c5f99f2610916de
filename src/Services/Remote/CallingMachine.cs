using Nimbo;
using ZarnNetwork;

namespace ZarnServices;

/// <summary>
/// One address from which games call. Several players may sit behind it, so they take turns: who asks without end, over however
/// many lines, holds up himself.
/// </summary>
sealed class CallingMachine(string address)
{
    /// <summary>The service does one call after another, so all others wait for no more than these.</summary>
    const int MostUnderway = 2;
    const double PasswordsPerMinute = 30.0,
        WrongPasswordsPerMinute = 6.0;

    /// <summary>What may be sent in answers: a game that starts is sent 1.1 MB, and a whole school may start at once.</summary>
    const double BytesPerSecond = 1e6,
        MostBytes = 80e6;

    /// <summary>Whoever has been sent no more in the last minute doesn't wait for those who are sent too much.</summary>
    const long FewBytes = 3_000_000;

    readonly Allowance passwords = new(PasswordsPerMinute / 60.0, PasswordsPerMinute),
        wrongPasswords = new(WrongPasswordsPerMinute / 60.0, WrongPasswordsPerMinute),
        sent = new(BytesPerSecond, MostBytes);

    /// <summary>By the session's token: the last turn that it had.</summary>
    readonly Dictionary<string, long> turns = [];

    /// <summary>By the session's token: the bytes that it was sent.</summary>
    readonly Dictionary<string, long> sentTo = [];
    readonly HashSet<string> sessionsUnderway = [];
    int underway;
    long turn;

    public string Address => address;
    public List<CallingLine> Lines { get; } = [];

    /// <summary>Whose session and whose line have waited longest; null while nobody may call.</summary>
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

    /// <summary>The later turn of line and session: neither a second line nor a made-up token gets one more.</summary>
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

    /// <summary>Each takes long to check, and may be a guess.</summary>
    public bool TakePassword(double now)
    {
        if (!passwords.Has(now) || !wrongPasswords.Has(now))
            return false;
        passwords.Take(now);
        return true;
    }

    public void NoteWrongPassword(double now) => wrongPasswords.Take(now);

    /// <summary>False when nothing need be remembered of it.</summary>
    public bool Tidy(double now)
    {
        turns.Clear();
        sentTo.Clear();
        return Lines.Count > 0 || underway > 0 || !sent.IsFull(now) || !passwords.IsFull(now) || !wrongPasswords.IsFull(now);
    }
}
