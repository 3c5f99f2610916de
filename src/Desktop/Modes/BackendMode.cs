using ZarnEngine;
using ZarnServices;

namespace ZarnDesktop;

/// <summary>Calls the backend as the player of this data folder: a single call, or one for each line of standard input.</summary>
sealed class BackendMode(string? line) : IMode
{
    const string FromInput = "-";
    const float MaxFrameSeconds = 0.1f;

    public static BackendMode Read(FlagValues values)
    {
        var function = values.Text();
        return new(function == FromInput ? null : $"{function} {values.OptionalText()}");
    }

    public int Run(Launch launch)
    {
        launch.IsHeadless = true;
        return Session.Run(launch, isStepped: false, isTrial: false, session =>
            RunFrames(session.Game, line is null ? RunInput(session.Game) : RunLine(new(session.Game), line))
        );
    }

    /// <summary>
    /// Prints each response to standard output, on one line, as soon as the call's changes are saved. Refusals go to standard error.
    /// </summary>
    static async Task<bool> RunLine(BackendConsole console, string line)
    {
        try
        {
            if (await console.Run(line) is { Length: > 0 } answer)
                Console.WriteLine(answer);
            return true;
        }
        catch (ConsoleRefusal refusal)
        {
            Console.Error.WriteLine($"refused: {refusal.Message}");
        }
        catch (Exception e)
        {
            // Go on with the remaining lines.
            Log.Exception(e, null);
            Console.Error.WriteLine($"refused: {e.Message}");
        }
        return false;
    }

    static async Task<bool> RunInput(Game game)
    {
        var console = new BackendConsole(game);
        var isFine = true;
        while (await Task.Run(Console.In.ReadLineAsync) is { } line)
            if (line.Trim().Length > 0)
                isFine &= await RunLine(console, line);
        return isFine;
    }

    /// <summary>
    /// Runs frames until the work is done, because responses only arrive during frames. There is no display, so no frame rate is needed.
    /// </summary>
    static int RunFrames(Game game, Task<bool> work)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (!work.IsCompleted && !game.IsQuitRequested)
        {
            var seconds = (float)watch.Elapsed.TotalSeconds;
            watch.Restart();
            game.Frame(Math.Min(seconds, MaxFrameSeconds));
#pragma warning disable RS0030 // Between two frames nothing is blocked.
            Thread.Sleep(1);
#pragma warning restore RS0030
        }
        return work.IsCompleted && work.GetAwaiter().GetResult() ? ExitCodes.Success : ExitCodes.Failure;
    }
}
