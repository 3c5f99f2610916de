using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Collects everything that went wrong, each fault once, with a script of the player's last steps.</summary>
sealed class Complaints : IDisposable
{
    const int StepsBefore = 20;

    readonly Lock gate = new();
    readonly Queue<string> latest = [];
    readonly Dictionary<string, JsonObject> all = [];

    /// <summary>Number of presses of each widget, and how many of them had an effect.</summary>
    readonly Dictionary<string, (int Presses, int Effects)> presses = [];

    readonly SortedSet<string> warnings = new(StringComparer.Ordinal);
    readonly SortedSet<string> lackingTerms = new(StringComparer.Ordinal);
    readonly SortedSet<string> clippedTexts = new(StringComparer.Ordinal);
    readonly StreamWriter script;

    public Complaints(Game game)
    {
        Folder = game.Storage.PathOf("first-hours");
        Directory.CreateDirectory(Folder);
        script = new(Path.Combine(Folder, "steps.script")) { AutoFlush = true };
        Log.Written += Hear;
    }

    /// <summary>Folder with the pictures and a script of all steps, which can be played again.</summary>
    public string Folder { get; }

    /// <summary>Minutes played so far.</summary>
    public double Minute { get; set; }

    public void Note(string line)
    {
        lock (gate)
        {
            script.WriteLine(line);
            latest.Enqueue(line);
            if (latest.Count > StepsBefore)
                latest.Dequeue();
        }
    }

    /// <summary>Logs an error, which makes the run fail.</summary>
    public void Add(string what) => Log.Error(what);

    public void NotePress(string widget, bool hadEffect)
    {
        var (count, effects) = presses.GetValueOrDefault(widget);
        presses[widget] = (count + 1, effects + (hadEffect ? 1 : 0));
    }

    public int PressesOf(string widget) => presses.GetValueOrDefault(widget).Presses;

    public void NoteClipped(string text) => clippedTexts.Add($"{Localization.CurrentCode}: {text}");

    void Hear(LogEntry entry)
    {
        if (entry.Level != LogLevel.Error)
        {
            // Warnings aren't complaints: a rejected password logs one, too.
            if (entry.Level == LogLevel.Warning)
                lock (gate)
                    warnings.Add(entry.Text);
            else if (entry.Text.Contains(" lacks: ", StringComparison.Ordinal))
                lock (gate)
                    lackingTerms.Add(entry.Text);
            return;
        }
        // Ignore numbers and the lower part of the call stack, which may differ for the same fault.
        var key = string.Concat(string.Join('\n', entry.Text.Split('\n').Take(3)).Where(static c => !char.IsAsciiDigit(c)));
        lock (gate)
        {
            if (all.TryGetValue(key, out var known))
            {
                known["times"] = (int)known["times"]! + 1;
                return;
            }
            all[key] = new()
            {
                ["what"] = entry.Text,
                ["times"] = 1,
                ["atMinute"] = Math.Round(Minute, 2),
                ["steps"] = new JsonArray([.. latest.Select(static line => (JsonNode)line)]),
            };
        }
    }

    public JsonObject Tell() =>
        new()
        {
            ["complaints"] = new JsonArray([.. all.Values]),
            ["warnings"] = List(warnings),
            ["pressedInVain"] = List(
                presses
                    .Where(static one => one.Value is { Effects: 0, Presses: > 2 })
                    .Select(static one => string.Create(CultureInfo.InvariantCulture, $"{one.Key}: {one.Value.Presses}"))
            ),
            ["widgets"] = presses.Count,
            ["lackingTerms"] = List(lackingTerms),
            ["cutTexts"] = List(clippedTexts),
            ["steps"] = Folder,
        };

    static JsonArray List(IEnumerable<string> texts) => new([.. texts.Select(static text => (JsonNode)text)]);

    public void Dispose()
    {
        Log.Written -= Hear;
        script.Dispose();
    }
}
