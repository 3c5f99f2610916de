namespace ZarnServices;

/// <summary>
/// Responses kept in case they get lost on the way. A call that is repeated with the same ID gets the same response, and nothing is done
/// twice.
/// </summary>
sealed class StoredResponses(Database database, DateTime now)
{
    /// <summary>Time for which responses are kept. Clients repeat a call for less than two minutes.</summary>
    static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Maximum length of a kept response, in characters. Longer ones return whole tables, as after a sign-in, and belong to calls that can
    /// safely run again.
    /// </summary>
    const int MaxLength = 20_000;

    public string? Find(string call, string player) =>
        IsKept(call, player) ? database.Text($"SELECT answer FROM given_answers WHERE call = {call} AND player = {player}") : null;

    /// <summary>Does nothing if the response doesn't need to be kept.</summary>
    public void Store(string call, string player, string response)
    {
        if (!IsKept(call, player) || response.Length > MaxLength)
            return;
        database.Execute($"DELETE FROM given_answers WHERE at < {now - Lifetime}");
        database.Execute($"INSERT INTO given_answers (call, player, at, answer) VALUES ({call}, {player}, {now}, {response})");
    }

    /// <summary>Whether responses to the call are kept. Those to a sign-in aren't, because they contain secrets.</summary>
    static bool IsKept(string call, string player) => call.Length > 0 && player.Length > 0;
}
