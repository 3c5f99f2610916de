using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Runs three honest games together with a modified client, which lies in a different way each time (see <see cref="LieKind"/>), and checks
/// what the honest players notice. First, they race against it, and once against a client that joins the race but never drives. Then they
/// rest in the city: two in their cars, and one on foot.
/// </summary>
static class LiarsBenchmark
{
    /// <summary>Seconds in the city for each kind of lie. Together with the races, the benchmark takes half an hour.</summary>
    const int Seconds = 300;

    const int Port = 5720;
    const double FrameSeconds = 1 / 60.0;

    /// <summary>Seconds in the city until everybody is in place.</summary>
    const double SettlingSeconds = 15.0;

    /// <summary>Seconds in the city without lies, for comparison.</summary>
    const int QuietSeconds = 100;

    /// <summary>Maximum distance, in meters, that lies may move a resting player.</summary>
    const float MaxMoved = 0.3f;

    /// <summary>Maximum upward speed, in m/s, that lies may give a resting player.</summary>
    const float MaxRise = 0.5f;

    /// <summary>Maximum time, in seconds, by which a client that never gets ready may delay the start of a race.</summary>
    const double MaxStartDelay = 10.0;

    static readonly LieKind[] Lies = [LieKind.OddValues, LieKind.EvenDrive, LieKind.Interruption];

    public static readonly Benchmark Definition = new(
        "liars",
        "what three players notice of a modified client; option: 0 for races only, or seconds in the city and a kind of lie",
        static game => Run(game, races: true, Seconds, Lies)
    )
    {
        IsRealTime = true,
        RunOn = static (game, what) =>
        {
            var words = what.Split(',');
            var seconds = int.Parse(words[0], CultureInfo.InvariantCulture);
            return Run(game, races: seconds == 0, seconds, words.Length > 1 ? [Enum.Parse<LieKind>(words[1])] : Lies);
        },
    };

    const string Lobby = """
        until garageReady = 1 200
        wait 0.5
        raise UILobby.SelectMainModeButtonClicked
        wait 0.5
        click "ONLINE"
        wait 0.3
        click "NEXT"
        until connected = 1 20
        wait 0.5
        """;
    const string Starting = """
        click "Start online"
        until isDriving = 1 200
        autopilot on
        until speedKmh > 10 100
        state HERE
        """;
    const string Racing = $"""
        {Starting}
        until arrived = 1 500
        wait 10
        """;

    static JsonObject Run(Game game, bool races, int seconds, LieKind[] lies)
    {
        using var server = new SiegedServer(Port);
        using var account = new AccountLine(server.Address, "Liar");
        account.Ask("GrantItemsToProfile", new GrantItemsToProfileRequest { ItemsIDs = [LoginForm.DefaultCarID] });
        account.Call("UpdateUserData", new UpdateUserDataRequest { Data = new() { ["ccar"] = LoginForm.DefaultCarID } });
        PlayedGame[] players = [new(server.Address, "ann"), new(server.Address, "ben"), new(server.Address, "cem")];
        try
        {
            var figures = new JsonObject();
            if (races)
            {
                var undisturbed = RaceWith(LieKind.None, Starting);
                foreach (var kind in (LieKind[])[LieKind.Idle, .. lies])
                {
                    var delay = RaceWith(kind, kind == LieKind.Idle ? Starting : Racing) - undisturbed;
                    figures[$"race, {kind}"]!["startDelay"] = Math.Round(delay, 1);
                    Check(delay <= MaxStartDelay, $"The race started late: {kind}.");
                }
            }
            if (seconds > 0)
                RestInCity(game, seconds, server, account.Session, players, lies, figures);
            figures["serverErrors"] = server.Errors;
            Check(server.Errors.Count == 0, "The server has logged errors.");
            return figures;

            double RaceWith(LieKind kind, string script)
            {
                var race = new JsonObject();
                figures[$"race, {kind}"] = race;
                return Race(game, server, account.Session, players, kind, script, race);
            }
        }
        finally
        {
            foreach (var player in players)
                player.Dispose();
        }
    }

    /// <summary>
    /// Lets the players race until their script ends. Returns the time from the opening of the race to its start, in seconds.
    /// </summary>
    static double Race(
        Game game,
        SiegedServer server,
        PlayFabAuthenticationContext account,
        PlayedGame[] players,
        LieKind lies,
        string script,
        JsonObject figures
    )
    {
        var design = AllRaces.List[1]; // The online race that admits the players' cars.
        var secondsToStart = 0.0;
        // The first player opens the race once the others are in the lobby.
        foreach (var player in players[1..])
            player.Play($"{Lobby}\nstate HERE\nuntil rooms = 1 300\n{script}");
        using (var liar = new Liar(server.Address, account, lies, new RaceRoute(design.Place, design.IsBackward).Line, design.Laps))
        {
            Play(game, liar, players, () => !players[1..].All(static player => player.IsThere));
            players[0].Play($"{Lobby}\n{script}");
            Play(game, liar, players, () => !liar.IsRaceOpen);
            var opened = Stopwatch.GetTimestamp();
            Play(game, liar, players, () => !players[0].IsThere);
            if (players[0].IsThere)
                secondsToStart = Stopwatch.GetElapsedTime(opened).TotalSeconds;
            Play(game, liar, players, static () => true);
            figures["liar"] = Describe(liar);
        }
        figures["secondsToStart"] = Math.Round(secondsToStart, 1);
        Check(secondsToStart > 0.0, "The race never started.");
        Report(players, figures);
        if (script != Racing)
            return secondsToStart;
        var arrivals = players[0].Arrivals;
        figures["arrivals"] = new JsonArray([.. arrivals.Select(static one => (JsonNode)one)]);
        // With a pretended interruption, the client follows one of the players, and may really be faster than the others.
        var rivals = lies == LieKind.Interruption ? 1 : players.Length;
        var isOutrun = arrivals.Take(rivals).Any(static one => one.Contains("Liar", StringComparison.Ordinal));
        Check(arrivals.Length >= players.Length && !isOutrun, "Somebody who has driven was outrun by one who hasn't.");
        return secondsToStart;
    }

    /// <summary>
    /// Measures how far resting players are moved, first without lies and then with each kind, because other things in the city may move
    /// them, too.
    /// </summary>
    static void RestInCity(
        Game game,
        int seconds,
        SiegedServer server,
        PlayFabAuthenticationContext account,
        PlayedGame[] players,
        LieKind[] lies,
        JsonObject figures
    )
    {
        var quiet = Rest(Math.Min(seconds, QuietSeconds), LieKind.None);
        foreach (var kind in lies.Where(static kind => kind != LieKind.Interruption))
        {
            var lied = Rest(seconds, kind);
            var moved = MathF.Max(lied.MaxDistance - quiet.MaxDistance, 0f);
            figures[$"city, {kind}"]!["movedByLies"] = Math.Round(moved, 2);
            Check(moved <= MaxMoved && lied.Rise <= quiet.Rise + MaxRise, $"Somebody who rested was moved: {kind}.");
        }

        Displacement Rest(int seconds, LieKind lies)
        {
            players[0].Play($"{PlayedGame.ToCity}\nwait {seconds}\n");
            players[1].Play($"{PlayedGame.ToCity}\nwait 5\nkey F tap\nuntil onFoot = 1 10\nwait {seconds - 5}\n");
            players[2].Play($"{PlayedGame.ToCity}\nwait {seconds}\n");
            using var fourth = new Liar(server.Address, account, lies);
            Play(game, fourth, players, () => !players.All(static player => player.IsThere));
            var displacement = new Displacement();
            Play(game, fourth, players, () =>
            {
                displacement.Watch(fourth.Others);
                return true;
            });
            figures[$"city, {lies}"] = new JsonObject { ["fourth"] = Describe(fourth), ["moved"] = displacement.Describe() };
            Check(displacement.Count >= players.Length, "Not everybody was in the city.");
            Report(players, figures);
            return displacement;
        }
    }

    /// <summary>Records how far resting players are moved from their first position, and how fast they rise.</summary>
    sealed class Displacement
    {
        readonly Dictionary<uint, (string Name, Vector3 Begun, float MaxDistance, float Rise, double Since)> seen = [];
        readonly Stopwatch watch = Stopwatch.StartNew();

        public int Count => seen.Count;
        public float MaxDistance => seen.Values.Select(static one => one.MaxDistance).DefaultIfEmpty().Max();
        public float Rise => seen.Values.Select(static one => one.Rise).DefaultIfEmpty().Max();

        public void Watch(IEnumerable<Liar.Thing> others)
        {
            if (watch.Elapsed.TotalSeconds < SettlingSeconds)
                return;
            foreach (var other in others)
            {
                if (!seen.TryGetValue(other.Id, out var one))
                    one = ($"{other.Template} {other.Id}", other.Position, 0f, 0f, 0.0);
                var meters = Vector3.Distance(one.Begun, other.Position);
                if (one.MaxDistance <= MaxMoved && meters > MaxMoved)
                    one.Since = watch.Elapsed.TotalSeconds;
                one.MaxDistance = MathF.Max(one.MaxDistance, meters);
                one.Rise = MathF.Max(one.Rise, other.Velocity.Y);
                seen[other.Id] = one;
            }
        }

        public JsonArray Describe() =>
            [
                .. seen.Values.Select(static one =>
                    (JsonNode)
                        FormattableString.Invariant(
                            $"{one.Name}: {one.MaxDistance:0.00} m, up at {one.Rise:0.00} m/s, since {one.Since:0} s"
                        )
                ),
            ];
    }

    /// <summary>Runs until the condition no longer holds or all players have quit.</summary>
    static void Play(Game game, Liar liar, PlayedGame[] players, Func<bool> goesOn)
    {
        var watch = Stopwatch.StartNew();
        for (var frame = 1; goesOn() && players.Any(static player => player.IsAlive) && !game.IsQuitRequested; frame++)
        {
            liar.Frame();
            game.Frame((float)FrameSeconds);
            SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= frame * FrameSeconds);
        }
    }

    static void Report(PlayedGame[] players, JsonObject figures)
    {
        foreach (var player in players)
        {
            Check(player.ExitCode == 0, $"{player.Name} couldn't play to the end, or his game has logged errors.");
            figures[player.Name] = new JsonArray([player.ExitCode, .. player.Troubles.Select(static one => (JsonNode)one)]);
        }
    }

    static JsonNode Describe(Liar liar) => $"{liar.Messages} messages of {liar.Kinds.Count} kinds, put out {liar.Disconnections} times";

    static void Check(bool isSo, string fault)
    {
        if (!isSo)
            Log.Error(fault);
    }
}
