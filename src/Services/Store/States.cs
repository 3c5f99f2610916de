using Nimbo;

namespace ZarnServices;

/// <summary>Records that features keep for each player, by name.</summary>
sealed class States(Database database)
{
    public T Get<T>(string player, string name)
        where T : new() =>
        database.Text($"SELECT record FROM states WHERE player = {player} AND name = {name}") is { } json
            ? StoredRecord.Read<T>(json) ?? new()
            : new();

    public void Set(string player, string name, object state) =>
        database.Execute(
            $"""
            INSERT INTO states (player, name, record) VALUES ({player}, {name}, {JsonPlugin.ToJson(state)})
            ON CONFLICT DO UPDATE SET record = excluded.record
            """
        );
}
