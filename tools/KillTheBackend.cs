#:package Microsoft.Data.Sqlite

// Kills the game at random moments while a player earns and spends money and upgrades a car, and then checks the accounts:
//
//     dotnet build src/Desktop -c Release && dotnet run tools/KillTheBackend.cs [KILLS] [SEED]
//
// Nothing may be lost or doubled. The balance must equal the starting balance plus the ledger. Every printed response must be in the
// ledger, which may have one change more: the one whose response was cut off. Everything paid for must be owned. An engine upgrade, its
// price, and its resources must be stored together or not at all. In every other round, the service responds slowly.

using System.Diagnostics;
using System.Text.Json;
using Microsoft.Data.Sqlite;

var kills = args.Length > 0 ? int.Parse(args[0]) : 100;
var random = new Random(args.Length > 1 ? int.Parse(args[1]) : 1);
var game = Path.GetFullPath("src/Desktop/bin/Release/net10.0/Desktop.dll");
if (!File.Exists(game))
{
    Console.Error.WriteLine($"Build the game first: there is no {game}");
    return 2;
}

var folder = Directory.CreateTempSubdirectory("kills-").FullName;
const int slowMilliseconds = 300;

// The first upgrade of the first car's engine.
const string level = "eng_1_car16";
const string levelKey = "engcar16";
const int levelPrice = 75;
const int levelResources = 3;

var (printed, unprinted, problems) = (0, 0, 0);
for (var round = 1; round <= kills; round++)
{
    var before = Ledger();
    var answers = PlayUntilKilled(before.Upgrades, isSlow: round % 2 == 0);
    printed += answers.Count;

    var after = Ledger();
    var changes = after.Changes - before.Changes;
    unprinted += changes - answers.Count;
    if (after.Balance != after.Start + after.Sum)
        Report($"the balance is {after.Balance}, but start and ledger make {after.Start + after.Sum}");
    if (changes - answers.Count is not (0 or 1))
        Report($"{answers.Count} answers were printed, but the ledger has {changes} new lines");
    if (after.Paid != after.Owned + levelResources * after.Upgrades)
        Report($"{after.Paid} things were paid for, but {after.Owned} are owned after {after.Upgrades} upgrades");
    if (after.PaidUpgrades != after.Upgrades)
        Report($"{after.PaidUpgrades} upgrades were paid for, but there were {after.Upgrades}");
    if (answers.Count > 0 && !after.Balances.Contains(answers[^1]))
        Report($"the last printed balance, {answers[^1]}, never stood in the ledger");

    void Report(string problem)
    {
        problems++;
        Console.Error.WriteLine($"Kill {round}: {problem}.");
    }
}
Console.WriteLine(
    $"{kills} kills, {printed} printed answers, {unprinted} changes whose answer was cut off, {Ledger().Paid} things bought, {Ledger().Upgrades} upgrades, {problems} problems."
);
if (problems == 0)
    Directory.Delete(folder, recursive: true);
else
    Console.Error.WriteLine($"The data is in {folder}");
return problems == 0 ? 0 : 1;

List<int> PlayUntilKilled(long upgrades, bool isSlow)
{
    var start = new ProcessStartInfo("dotnet", [game, "--data", folder, "--backend", "-"])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    };
    using var process = Process.Start(start)!;
    var balances = new List<int>();
    var hasAnswered = new ManualResetEventSlim();
    process.ErrorDataReceived += (_, _) => { };
    process.OutputDataReceived += (_, line) =>
    {
        if (line.Data is null)
            return;
        hasAnswered.Set();
        // Purchases, and the cash spent on them, are counted in the database instead.
        if (
            JsonDocument.Parse(line.Data).RootElement.TryGetProperty("UpdatedCurrency", out var money)
            && money.GetProperty("Code").GetString() == "GD"
        )
            balances.Add(money.GetProperty("Value").GetInt32());
    };
    process.BeginErrorReadLine();
    process.BeginOutputReadLine();
    _ = Task.Run(() =>
    {
        try
        {
            if (isSlow)
                process.StandardInput.WriteLine($"latency {slowMilliseconds}");
            for (var i = 0; ; i++)
            {
                // Undo the engine's upgrade, and store the number of upgrades so far.
                process.StandardInput.WriteLine($$$"""UpdateUserData {"Data":{"{{{levelKey}}}":"0","upgrades":"{{{upgrades + i}}}"}}""");
                process.StandardInput.WriteLine(
                    $$"""{{(i % 3 == 2 ? "Subtract" : "Add")}}ProfileVirtualCurrency {"Code":"GD","Amount":{{1 + i % 7}}}"""
                );
                process.StandardInput.WriteLine("""AddProfileVirtualCurrency {"Code":"CR","Amount":120}""");
                foreach (var resource in (string[])["eng21", "eng21", "eng22"])
                    process.StandardInput.WriteLine(
                        $$"""PurchaseItem {"ItemId":"{{resource}}","CatalogVersion":"NimboItems","VirtualCurrency":"CR","Price":15}"""
                    );
                process.StandardInput.WriteLine(
                    $$$"""ExecuteCloudScript {"FunctionName":"raisePart","FunctionParameter":{"partLevel":"{{{level}}}","currency":"CR","price":{{{levelPrice}}}}}"""
                );
            }
        }
        catch (IOException) { }
    });
    // Some kills hit the startup or the sign-in, but most hit the changes.
    if (random.Next(5) > 0)
        hasAnswered.Wait(TimeSpan.FromSeconds(20));
#pragma warning disable RS0030 // No frames run here.
    Thread.Sleep(random.Next(isSlow ? 8 * slowMilliseconds : 400));
#pragma warning restore RS0030
    process.Kill();
    process.WaitForExit();
    return balances;
}

(long Start, long Balance, long Sum, int Changes, HashSet<int> Balances, long Paid, long Owned, long Upgrades, long PaidUpgrades) Ledger()
{
    var file = Path.Combine(folder, "backend.db");
    if (!File.Exists(file))
        return (0, 0, 0, 0, [], 0, 0, 0, 0);
    using var database = new SqliteConnection($"Data Source={file};Pooling=False");
    database.Open();
    if (Number("SELECT COUNT(*) FROM sqlite_master WHERE name = 'sessions'") == 0)
        return (0, 0, 0, 0, [], 0, 0, 0, 0);
    // Simulated players never sign in, so they have no identity.
    const string me = "player IN (SELECT player FROM identities)";
    const string mine = $"code = 'GD' AND {me}";
    var (begin, balance) = (
        Number($"SELECT COALESCE(SUM(start), 0) FROM balances WHERE {mine}"),
        Number($"SELECT COALESCE(SUM(amount), 0) FROM balances WHERE {mine}")
    );
    var changes = new List<long>();
    using var command = database.CreateCommand();
    command.CommandText = $"SELECT change FROM ledger WHERE kind = 'money' AND what = 'GD' AND {me} ORDER BY number";
    using (var reader = command.ExecuteReader())
        while (reader.Read())
            changes.Add(reader.GetInt64(0));
    var running = begin;
    return (
        begin,
        balance,
        changes.Sum(),
        changes.Count,
        [.. changes.Select(change => (int)(running += change))],
        Number($"SELECT COUNT(*) FROM ledger WHERE kind = 'money' AND reason = 'PurchaseItem' AND {me}"),
        Number($"SELECT COUNT(*) FROM items WHERE item IN ('eng21', 'eng22') AND {me}"),
        Number($"SELECT COALESCE(SUM(value), 0) FROM player_data WHERE key IN ('upgrades', '{levelKey}')"),
        Number("SELECT COUNT(*) FROM ledger WHERE kind = 'money' AND reason = 'ExecuteCloudScript'")
    );

    long Number(string sql)
    {
        using var one = database.CreateCommand();
        one.CommandText = sql;
        return (long)one.ExecuteScalar()!;
    }
}
