/*
 * Starts a server and a player as separate processes of the same build, each with its own data
 * folder under one temporary folder. The main thread writes a request to the player's input and
 * waits for a line back before it sends the next, while background tasks kill and restart the
 * server. When the player is done, the server is killed a last time and its SQLite database is
 * read to compare items, ledger and balances. The exit code is 0 without problems, 1 with problems
 * and 2 if the game isn't built.
 */
#:package Microsoft.Data.Sqlite

// Kills a game server at random moments while a player with another data folder buys items there, and then checks the accounts:
//
//     dotnet build src/Desktop -c Release && dotnet run tools/KillTheServer.cs [PURCHASES] [SEED]
//
// The player may notice only a pause: every purchase must get a response, be paid once, and be owned.

using System.Diagnostics;
using Microsoft.Data.Sqlite;

const int Port = 5600;
const int Price = 15;
const int KillsEvery = 5;
var purchases = args.Length > 0 ? int.Parse(args[0]) : 50;
var random = new Random(args.Length > 1 ? int.Parse(args[1]) : 1);
var game = Path.GetFullPath("src/Desktop/bin/Release/net10.0/Desktop.dll");
if (!File.Exists(game))
{
    Console.Error.WriteLine($"Build the game first: there is no {game}");
    return 2;
}

var folder = Directory.CreateTempSubdirectory("server-kills-").FullName;
var (server, setting) = Serve();
using var player = Start("--data", Path.Combine(folder, "player"), "--game-server", setting, "--backend", "-");
// Output handlers run on other threads, so lines reach Say through this queue; a leading "!" marks
// those from the error stream.
var answers = new System.Collections.Concurrent.BlockingCollection<string>();
player.OutputDataReceived += (_, line) =>
{
    if (line.Data is not null)
        answers.Add(line.Data);
};
player.ErrorDataReceived += (_, line) =>
{
    if (line.Data is not null)
        answers.Add($"! {line.Data}");
};
player.BeginOutputReadLine();
player.BeginErrorReadLine();

var (kills, problems, longest) = (0, 0, TimeSpan.Zero);
// Grants exactly what the purchases cost: 50 at 15 make 750.
Say($$"""AddProfileVirtualCurrency {"Code":"CR","Amount":{{purchases * Price}}}""");
for (var i = 0; i < purchases; i++)
{
    // True for i = 4, 9, 14 and so on. The task isn't awaited, so the kill can land during the
    // purchase sent next.
    if (i % KillsEvery == KillsEvery - 1)
        _ = Task.Run(KillAndServe);
    Say($$"""PurchaseItem {"ItemId":"eng21","CatalogVersion":"NimboItems","VirtualCurrency":"CR","Price":{{Price}}}""");
}
player.StandardInput.Close();
player.WaitForExit(TimeSpan.FromSeconds(20));
// The lock waits for a restart in progress, so that its new server is the one killed.
lock (folder)
    Kill(server);

var (owned, paid, sum, balance, start) = (
    Number("SELECT COUNT(*) FROM items WHERE item = 'eng21'"),
    Number("SELECT COUNT(*) FROM ledger WHERE kind = 'money' AND reason = 'PurchaseItem'"),
    Number("SELECT SUM(change) FROM ledger WHERE kind = 'money' AND what = 'CR'"),
    Number("SELECT SUM(amount) FROM balances WHERE code = 'CR' AND player IN (SELECT player FROM identities)"),
    Number("SELECT SUM(start) FROM balances WHERE code = 'CR' AND player IN (SELECT player FROM identities)")
);
if (owned != purchases || paid != purchases || balance != start + sum)
    problems++;
Console.WriteLine(
    $"{purchases} purchases, {kills} kills: {owned} owned, {paid} paid; balance {balance}, start and ledger {start + sum}; longest pause {longest.TotalSeconds:0.0} s; {problems} problems."
);
if (problems == 0)
    Directory.Delete(folder, recursive: true);
else
    Console.Error.WriteLine($"The data is in {folder}");
return problems == 0 ? 0 : 1;

void Say(string line)
{
    var watch = Stopwatch.StartNew();
    player.StandardInput.WriteLine(line);
    // On a timeout the answer is null, and the first condition keeps StartsWith from being called
    // on it.
    if (!answers.TryTake(out var answer, TimeSpan.FromSeconds(60)) || answer.StartsWith('!'))
    {
        problems++;
        Console.Error.WriteLine(answer ?? "No answer came.");
    }
    if (watch.Elapsed > longest)
        longest = watch.Elapsed;
}

void KillAndServe()
{
    lock (folder)
    {
#pragma warning disable RS0030 // No frames run here.
        // Waits 0 to 14 ms, so that kills hit different stages of a purchase.
        Thread.Sleep(random.Next(15));
#pragma warning restore RS0030
        Kill(server);
        kills++;
        (server, _) = Serve();
    }
}

static void Kill(Process process)
{
    process.Kill();
    process.WaitForExit();
}

(Process, string) Serve()
{
    var process = Start("--data", Path.Combine(folder, "server"), "--serve", $"{Port}");
    // Drains the error stream, since a full pipe would block the server.
    process.ErrorDataReceived += static (_, _) => { };
    process.BeginErrorReadLine();
    // Blocks until the server prints its first line; the text from the first colon on is appended
    // to the loopback address.
    var line = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server doesn't start.");
    return (process, $"127.0.0.1{line[line.IndexOf(':')..]}");
}

Process Start(params string[] arguments) =>
    Process.Start(
        new ProcessStartInfo("dotnet", [game, .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        }
    )!;

long Number(string sql)
{
    // Without pooling, disposing closes the file, so the folder can be deleted afterwards.
    using var database = new SqliteConnection($"Data Source={Path.Combine(folder, "server", "backend.db")};Pooling=False");
    database.Open();
    using var command = database.CreateCommand();
    command.CommandText = sql;
    // SUM over no rows yields NULL, which counts as 0 here.
    return command.ExecuteScalar() is long number ? number : 0;
}
