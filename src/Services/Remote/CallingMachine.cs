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
    const double PasswordsPerMinute = 30.0, WrongPasswordsPerMinute = 6.0;

    readonly Allowance passwords = new(PasswordsPerMinute / 60.0, PasswordsPerMinute),
        wrongPasswords = new(WrongPasswordsPerMinute / 60.0, WrongPasswordsPerMinute);
    /// <summary>By the session's token: the last turn that it had.</summary>
    readonly Dictionary<string, long> turns = [];
    readonly HashSet<string> sessionsUnderway = [];
    int underway;
    long turn;

    public string Address => address;
    public List<CallingLine> Lines { get; } = [];

    /// <summary>Whose session and whose line have waited longest; null while nobody may call.</summary>
    public CallingLine? NextInTurn() => underway >= MostUnderway ? null
        : Lines.Where(line => line is { IsUnderway: false, Next: { } call } && !sessionsUnderway.Contains(call.Token)).MinBy(LastTurnOf);

    /// <summary>Of both: neither a second line nor a made-up token gets a turn more.</summary>
    long LastTurnOf(CallingLine line) => Math.Max(line.LastTurn, turns.GetValueOrDefault(line.Next!.Token));

    public void Begin(CallingLine line, ServiceCall call)
    {
        underway++;
        line.IsUnderway = true;
        line.LastTurn = ++turn;
        if (call.Token.Length == 0) return;
        sessionsUnderway.Add(call.Token);
        turns[call.Token] = turn;
    }

    public void End(CallingLine line, ServiceCall call)
    {
        underway--;
        line.IsUnderway = false;
        sessionsUnderway.Remove(call.Token);
    }

    /// <summary>Each takes long to check, and may be a guess.</summary>
    public bool TakePassword(double now)
    {
        if (!passwords.Has(now) || !wrongPasswords.Has(now)) return false;
        passwords.Take(now);
        return true;
    }

    public void NoteWrongPassword(double now) => wrongPasswords.Take(now);

    /// <summary>False when nothing need be remembered of it.</summary>
    public bool Tidy(double now)
    {
        turns.Clear();
        return Lines.Count > 0 || underway > 0 || !passwords.IsFull(now) || !wrongPasswords.IsFull(now);
    }
}
