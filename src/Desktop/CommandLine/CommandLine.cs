using ZarnEngine;
using ZarnTrials;

namespace ZarnDesktop;

static class CommandLine
{
    /// <summary>Every flag there is, in the order of the help text.</summary>
    public static IReadOnlyList<Flag> Flags { get; } =
    [
        new("--help", "", "shows this text", (launch, _) => launch.Mode = new HelpMode()),
        new("--version", "", "shows the version", (launch, _) => launch.Mode = new VersionMode()),
        new("--scene", "NAME", "begins with this scene; \"list\" names them", (launch, values) => launch.Scene = values.Text()),
        new("--window", "WxH", "size of the window's picture", (launch, values) => launch.WindowSize = values.Size()),
        new("--fullscreen", "", "fills the screen", (launch, _) => launch.IsFullScreen = true),
        new("--assume-card", "", "draws as on a real graphics card, however long that takes: for pictures and tests",
            (launch, _) => launch.AssumesCard = true),
        new("--data", "DIR", "keeps everything in this folder", (launch, values) => launch.DataFolder = values.Text()),
        new("--backend-data", "DIR", "shares the backend service kept in this folder",
            (launch, values) => launch.BackendFolder = values.Text()),
        new("--serve", "PORT", "is a game server with its players' accounts, at this port and the next; prints the setting for them",
            (launch, values) => launch.Mode = new ServeMode(values.Number())),
        new("--game-server", "SETTING", "plays on this server, with an account there",
            (launch, values) => launch.GameServer = values.Text()),
        new("--bad-line", "SETTINGS", $"spoils the line to a game server on this machine: {BadLineSettings.Form}",
            (launch, values) => launch.Mode = new BadLineMode(BadLineSettings.Parse(values.Text()))),
        new("--real-time", "PACE",
            "lets a script follow the machine's clock, so that other programs can keep up; at 0.2 all have five times as long",
            (launch, values) => (launch.IsRealTime, launch.Pace) = (true, values.OptionalShare() ?? 1.0)),
        new("--headless", "", "runs without a window", (launch, _) => launch.IsHeadless = true),
        new("--no-audio", "", "plays no sound", (launch, _) => launch.HasSound = false),
        new("--details", "", "writes into the log also what only helps to look for a fault", (_, _) => Log.IsDetailed = true),
        new("--seed", "N", "makes chance repeatable", (launch, values) => launch.Seed = values.Number()),
        new("--script", "FILE", "plays a script, 1/60 s a frame", (launch, values) => launch.Script = values.File()),
        new("--backend", "FUNCTION JSON", "runs one backend call as this player; \"-\" reads calls from standard input",
            (launch, values) => launch.Mode = BackendMode.Read(values)),
        new("--benchmark", "NAME", "measures and prints the figures; \"list\" names them",
            (launch, values) => launch.Mode = new BenchmarkMode(values.Text(), values.OptionalText())),
        new("--cartest", "CAR", "drives a car through its paces and prints the figures; \"list\" names them; behind it levels of its parts",
            (launch, values) => launch.Mode = new CarTestMode(values.Text(), values.OptionalText())),
    ];

    /// <summary>Null when something is wrong with it.</summary>
    public static Launch? Read(IEnumerable<string> arguments, out string problem)
    {
        problem = "";
        var launch = new Launch();
        var words = new Queue<string>(arguments);
        while (words.TryDequeue(out var word))
        {
            var flag = Flags.FirstOrDefault(f => f.Name == word);
            if (flag is null) { problem = $"There is no flag \"{word}\"."; return null; }
            launch.FlagNames.Add(word);
            try { flag.Apply(launch, new FlagValues(word, words)); }
            catch (FormatException e) { problem = e.Message; return null; }
        }
        return launch;
    }
}
