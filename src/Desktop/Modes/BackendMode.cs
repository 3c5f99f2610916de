using ZarnEngine;
using ZarnServices;

namespace ZarnDesktop;

/// <summary>Talks to the backend as this data folder's player: one call, or one after another from standard input.</summary>
sealed class BackendMode(string? line) : IMode
{
    const string FromInput = "-";
    const float LongestFrameSeconds = 0.1f;

    public static BackendMode Read(FlagValues values)
    {
        var function = values.Text();
        return new(function == FromInput ? null : $"{function} {values.OptionalText()}");
    }

    public int Run(Launch launch)
    {
        launch.IsHeadless = true;
        return Session.Run(launch, isStepped: false, isTrial: false, session =>
            RunFrames(session.Game, line is null ? AnswerInput(session.Game) : Answer(new(session.Game), line))
        );
    }

    /// <summary>Answers go to standard output, one line each, as soon as they count; refusals to standard error.</summary>
    static async Task<bool> Answer(BackendConsole console, string line)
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
            // The lines that follow are still to be answered.
            Log.Exception(e, null);
            Console.Error.WriteLine($"refused: {e.Message}");
        }
        return false;
    }

    static async Task<bool> AnswerInput(Game game)
    {
        var console = new BackendConsole(game);
        var isFine = true;
        while (await Task.Run(Console.In.ReadLineAsync) is { } line)
            if (line.Trim().Length > 0)
                isFine &= await Answer(console, line);
        return isFine;
    }

    /// <summary>The game's frames bring the answers; nobody looks at them, so they follow each other closely.</summary>
    static int RunFrames(Game game, Task<bool> work)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (!work.IsCompleted && !game.IsQuitRequested)
        {
            var seconds = (float)watch.Elapsed.TotalSeconds;
            watch.Restart();
            game.Frame(Math.Min(seconds, LongestFrameSeconds));
#pragma warning disable RS0030 // Between two frames nothing is blocked.
            Thread.Sleep(1);
#pragma warning restore RS0030
        }
        return work.IsCompleted && work.GetAwaiter().GetResult() ? ExitCodes.Success : ExitCodes.Failure;
    }
}
