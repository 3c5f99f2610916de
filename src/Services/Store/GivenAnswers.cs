namespace ZarnServices;

/// <summary>
/// What was answered to calls from other machines, for the case that the answer gets lost: who asks again by the same id
/// gets the same answer, and nothing is done twice.
/// </summary>
sealed class GivenAnswers(Database database, DateTime now)
{
    /// <summary>Longer than anybody waits for an answer.</summary>
    static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(1);

    /// <summary>Characters. A longer one tells all that there is, as after a sign-in, and nothing that is done only once.</summary>
    const int Longest = 20_000;

    public string? Find(string call, string player) =>
        IsKept(call, player) ? database.Text($"SELECT answer FROM given_answers WHERE call = {call} AND player = {player}") : null;

    /// <summary>False for one that need not be kept.</summary>
    public bool Keep(string call, string player, string answer)
    {
        if (!IsKept(call, player) || answer.Length > Longest)
            return false;
        database.Execute($"DELETE FROM given_answers WHERE at < {now - Lifetime}");
        database.Execute($"INSERT INTO given_answers (call, player, at, answer) VALUES ({call}, {player}, {now}, {answer})");
        return true;
    }

    /// <summary>Within a program no answer gets lost, and those to a sign-in hold secrets.</summary>
    static bool IsKept(string call, string player) => call.Length > 0 && player.Length > 0;
}
