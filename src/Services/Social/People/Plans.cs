using Nimbo;

namespace ZarnServices;

/// <summary>An action that a simulated player is going to carry out.</summary>
sealed record Plan(long Number, DateTime Due, int PlayerNumber, string Action, string About, string Record)
{
    public T Read<T>() => JsonPlugin.FromJson<T>(Record);
}

/// <summary>
/// Plans of the simulated players. There is no timer: calls to the functions of classes marked with
/// <see cref="RunsSimulatedPlayersAttribute"/> first carry out whatever is due.
/// </summary>
sealed class Plans(Database database)
{
    public void Add(DateTime due, int playerNumber, string action, string about = "", object? record = null) =>
        database.Execute(
            $"""
            INSERT INTO plans (due, person, deed, about, record)
            VALUES ({due}, {playerNumber}, {action}, {about}, {(record is null ? JsonPlugin.EMPTY_JSON : JsonPlugin.ToJson(record))})
            """
        );

    public bool Has(string action, string about) =>
        database.Number($"SELECT COUNT(*) FROM plans WHERE deed = {action} AND about = {about}") > 0;

    public bool IsDue(DateTime now) => database.Number($"SELECT COUNT(*) FROM (SELECT 1 FROM plans WHERE due <= {now} LIMIT 1)") > 0;

    /// <summary>Removes and returns the next plan that is due.</summary>
    public Plan? Take(DateTime now)
    {
        var plan = database.First(
            $"""
            SELECT number, due, person, deed, about, record FROM plans WHERE due <= {now} ORDER BY due, number LIMIT 1
            """,
            row => new Plan(
                row.GetInt64(0),
                Database.FromMilliseconds(row.GetInt64(1)),
                row.GetInt32(2),
                row.GetString(3),
                row.GetString(4),
                row.GetString(5)
            )
        );
        if (plan is not null)
            database.Execute($"DELETE FROM plans WHERE number = {plan.Number}");
        return plan;
    }

    public void Drop(int playerNumber, string action, string about) =>
        database.Execute($"DELETE FROM plans WHERE deed = {action} AND about = {about} AND person = {playerNumber}");

    public void Move(TimeSpan by) => database.Execute($"UPDATE plans SET due = due + {(long)by.TotalMilliseconds}");

    public void Delay(string action, string about, DateTime until) =>
        database.Execute($"UPDATE plans SET due = {until} WHERE deed = {action} AND about = {about} AND due < {until}");
}
