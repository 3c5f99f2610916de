using System.Diagnostics;

namespace WindowTests;

/// <summary>Runs the whole program in a separate process, played by a script.</summary>
static class PlayedProgram
{
    /// <summary>
    /// A run usually takes seconds, but minutes if a busy processor also has to draw. Only a program that hangs reaches this limit.
    /// </summary>
    static readonly TimeSpan Limit = TimeSpan.FromMinutes(10);

    /// <summary>Returns the folder that the script wrote to. Fails if the program's exit code isn't 0.</summary>
    public static async Task<string> Run(string scene, string script, params string[] flags)
    {
        var folder = Directory.CreateTempSubdirectory("window-test-").FullName;
        var (exitCode, errors) = await RunIn(folder, scene, script, flags);
        Assert.True(exitCode == 0, errors);
        return folder;
    }

    /// <summary>Returns the exit code and the error output, even if the program fails.</summary>
    /// <param name="environmentVariable">Environment variable to set for the program.</param>
    public static async Task<(int ExitCode, string Errors)> RunIn(
        string folder,
        string scene,
        string script,
        string[] flags,
        (string Name, string Value)? environmentVariable = null
    )
    {
        var scriptFile = Path.Combine(folder, "test.script");
        await File.WriteAllTextAsync(scriptFile, script);

        string[] program =
        [
            "dotnet",
            Path.Combine(AppContext.BaseDirectory, "Desktop.dll"),
            "--scene",
            scene,
            "--script",
            scriptFile,
            "--no-audio",
            "--data",
            Path.Combine(folder, "data"),
            "--window",
            "1280x720",
            .. flags,
        ];
        if (WindowFactAttribute.HasHiddenDisplay)
            program = ["xvfb-run", "-a", "-s", "-screen 0 1280x720x24", .. program];
        var start = new ProcessStartInfo(program[0], program[1..]) { WorkingDirectory = folder, RedirectStandardError = true };
        if (environmentVariable is var (name, value))
            start.Environment[name] = value;
        using var process = Process.Start(start)!;
        using var limit = new CancellationTokenSource(Limit);
        try
        {
            var errors = await process.StandardError.ReadToEndAsync(limit.Token);
            await process.WaitForExitAsync(limit.Token);
            return (process.ExitCode, errors);
        }
        finally
        {
            if (!process.HasExited)
                process.Kill(entireProcessTree: true);
        }
    }
}
