#:package Microsoft.Data.Sqlite

// Damages each file of a data folder in every way that happens on home computers, starts the game without a window, and reports what the
// player reads and which account they have afterward:
//
//     dotnet build src/Desktop -c Release && dotnet run tools/DamageTheFiles.cs [FILE]
//
// Players must either keep their account or be told what is wrong, and damaged data must be repaired or at least kept. Files that have a
// backup copy are damaged alone, and then together with it. Unreadable files and read-only folders are tested only if you run this as an
// ordinary user, because root may access everything. To test a full disk, set ZARN_SMALL_DISK to a folder on a file system of a few
// megabytes.

using System.Diagnostics;
using System.Text.Json;
using Microsoft.Data.Sqlite;

const string twinEnding = ".copy";
const string mark = "The player reads: ";
const string hangs = "NOTHING, the game hangs";
string[] files = ["Protection.key", "Device.id", "Credential.json", "preferences.json", "backend.db"];
string[] damages = ["missing", "empty", "cut in half", "one byte changed", "not readable", "from a newer version"];

var game = Path.GetFullPath("src/Desktop/bin/Release/net10.0/Desktop.dll");
if (!File.Exists(game))
{
    Console.Error.WriteLine($"Build the game first: there is no {game}");
    return 2;
}
if (args is [var only])
{
    if (!files.Contains(only))
    {
        Console.Error.WriteLine($"FILE is one of {string.Join(", ", files)}.");
        return 2;
    }
    files = [only];
}

var work = Directory.CreateTempSubdirectory("damages-").FullName;
var script = Path.Combine(work, "start.script");
var state = Path.Combine(work, "state.json");
var whole = Path.Combine(work, "whole");
Directory.CreateDirectory(whole);
File.WriteAllText(Path.Combine(whole, "preferences.json"), """{"tutorial_level":13,"LoginFirsted":1}""");
var player = WhoIs(whole).Player ?? throw new InvalidOperationException("Nobody can sign in to an undamaged folder.");
Play(whole, "click \"NEXT\"\nwait 5\n"); // Chooses a character, and builds the car models once, for all copies of the folder.
if (!IsGarageReady())
    throw new InvalidOperationException("The garage doesn't open with an undamaged folder.");

var problems = 0;
foreach (var file in files)
foreach (var withTwin in File.Exists(Path.Combine(whole, file + twinEnding)) ? [false, true] : (bool[])[false])
foreach (var damage in damages)
{
    var folder = CopyOfWhole();
    string[] hit = withTwin ? [file, file + twinEnding] : [file];
    if (hit.All(one => Damage(Path.Combine(folder, one), damage)))
        Report($"{file}{(withTwin ? " and its copy" : "")}, {damage}", folder, hit);
    else
        Console.WriteLine($"{file}, {damage}: skipped, because this user may do everything.");
    Remove(folder);
}

if (args.Length == 0)
{
    var closed = CopyOfWhole();
    if (!OperatingSystem.IsWindows())
        File.SetUnixFileMode(closed, UnixFileMode.UserRead | UnixFileMode.UserExecute);
    if (CanWrite(closed))
        Console.WriteLine("A read-only folder: skipped, because this user may do everything.");
    else
        Report("A read-only folder", closed, []);
    Remove(closed);

    if (Environment.GetEnvironmentVariable("ZARN_SMALL_DISK") is { } small)
    {
        var full = CopyOfWhole(Path.Combine(small, "data"));
        Fill(Path.Combine(small, "filler"));
        Report("A full disk", full, []);
        Remove(full);
        var empty = Path.Combine(small, "new");
        Directory.CreateDirectory(empty);
        Fill(Path.Combine(small, "filler2"));
        Report("A full disk and a new player", empty, [], "click \"NEXT\"\nwait 5\n");
        File.Delete(Path.Combine(small, "filler"));
        File.Delete(Path.Combine(small, "filler2"));
        Remove(empty);
    }
}
Console.WriteLine($"{problems} problems.");
Remove(work);
return problems == 0 ? 0 : 1;

void Report(string what, string folder, string[] hit, string further = "")
{
    var damaged = hit.Select(one => Path.Combine(folder, one))
        .Where(CanRead)
        .Select(File.ReadAllBytes)
        .Where(bytes => bytes.Length > 0)
        .ToArray();
    var told = Play(folder, further);
    // Without a credential, the player signs in by hand, as after signing out.
    var opensGarage = IsGarageReady() || !File.Exists(Path.Combine(folder, "Credential.json"));
    var (found, refusal) = WhoIs(folder);
    var account = found == player ? "the same account" : "ANOTHER ACCOUNT";
    if (found is null)
        account = "no account";
    var reads = told.Length > 0 ? told : refusal ?? "nothing";
    Console.WriteLine($"{what}: {account}. The player reads: {reads}");
    if (told.Contains(hangs))
        Problem("the player waits forever");
    if (told.Length == 0 && !opensGarage)
        Problem("the garage doesn't open");
    if (found is null && told.Length == 0)
        Problem("the player is locked out without a message");
    // The check itself signs in as a new player if the game has told the old one that the account is gone.
    if (found is not null && found != player && told.Length == 0)
        Problem("the player got another account without being told");
    var kept = Directory.EnumerateFiles(folder).Where(CanRead).Select(File.ReadAllBytes).ToArray();
    if (found != player && damaged.Any(bytes => !kept.Any(one => one.AsSpan().SequenceEqual(bytes))))
        Problem("what could have been saved is gone");

    void Problem(string text)
    {
        problems++;
        Console.WriteLine($"    PROBLEM: {text}");
    }
}

// Plays the game for a few seconds and returns what the player reads. The game logs every message it shows.
string Play(string folder, string further = "")
{
    File.Delete(state);
    File.WriteAllText(script, $"wait 5\n{further}state {state}\nquit\n");
    var lines = Run(folder, "--headless", "--script", script);
    return string.Join(
        " / ",
        lines.Where(line => line.Contains(mark)).Select(line => line[(line.IndexOf(mark) + mark.Length)..]).Distinct()
    );
}

// Whether the latest run got as far as the garage.
bool IsGarageReady() =>
    File.Exists(state)
    && JsonDocument.Parse(File.ReadAllText(state)).RootElement.TryGetProperty("garageReady", out var ready)
    && ready.GetDouble() == 1;

(string? Player, string? Refusal) WhoIs(string folder)
{
    var lines = Run(folder, "--backend", "GetAccountInfo");
    if (lines.FirstOrDefault(line => line.StartsWith('{')) is { } answer)
        return (JsonDocument.Parse(answer).RootElement.GetProperty("AccountInfo").GetProperty("PlayFabId").GetString(), null);
    return (null, lines.FirstOrDefault(line => line.StartsWith("refused")));
}

List<string> Run(string folder, params string[] arguments)
{
    var start = new ProcessStartInfo("dotnet", [game, "--data", folder, .. arguments])
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    };
    using var process = Process.Start(start)!;
    var lines = new List<string>();
    void Take(object sender, DataReceivedEventArgs line)
    {
        if (line.Data is { } text)
            lock (lines)
                lines.Add(text);
    }
    process.OutputDataReceived += Take;
    process.ErrorDataReceived += Take;
    process.BeginOutputReadLine();
    process.BeginErrorReadLine();
    if (process.WaitForExit(TimeSpan.FromMinutes(2)))
        process.WaitForExit();
    else
    {
        process.Kill();
        lock (lines)
            lines.Add(mark + hangs);
    }
    lock (lines)
        return [.. lines];
}

string CopyOfWhole(string? to = null)
{
    var folder = to ?? Path.Combine(work, "damaged");
    Directory.CreateDirectory(folder);
    foreach (var file in Directory.GetFiles(whole))
        File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
    Directory.CreateSymbolicLink(Path.Combine(folder, "models"), Path.Combine(whole, "models"));
    return folder;
}

bool Damage(string path, string how)
{
    var bytes = File.ReadAllBytes(path);
    switch (how)
    {
        case "missing":
            File.Delete(path);
            break;
        case "empty":
            File.WriteAllBytes(path, []);
            break;
        case "cut in half":
            File.WriteAllBytes(path, bytes[..(bytes.Length / 2)]);
            break;
        case "one byte changed":
            // In a database, change the type of a page in the middle. Most other bytes would only change a value.
            bytes[path.Contains(".db") ? bytes.Length / 2 / 4096 * 4096 : bytes.Length / 2] ^= 0x55;
            File.WriteAllBytes(path, bytes);
            break;
        case "not readable":
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(path, UnixFileMode.None);
            return !CanRead(path);
        case "from a newer version" when path.Contains(".db"):
            using (var database = new SqliteConnection($"Data Source={path};Pooling=False"))
            {
                database.Open();
                using var command = database.CreateCommand();
                command.CommandText = "PRAGMA user_version = 99";
                command.ExecuteNonQuery();
            }
            break;
        default:
            File.WriteAllBytes(path, bytes[0] == '{' ? [.. """{"future":{"a":[1]},"""u8, .. bytes[1..]] : [.. bytes, .. new byte[16]]);
            break;
    }
    return true;
}

static bool CanRead(string path)
{
    try
    {
        using var _ = File.OpenRead(path);
        return true;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        return false;
    }
}

static bool CanWrite(string folder)
{
    try
    {
        File.WriteAllText(Path.Combine(folder, "try"), "");
        return true;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        return false;
    }
}

static void Fill(string path)
{
    try
    {
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        while (true)
            file.Write(new byte[512]);
    }
    catch (IOException) { }
}

static void Remove(string folder)
{
    if (!OperatingSystem.IsWindows())
        File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    Directory.Delete(folder, recursive: true);
}
