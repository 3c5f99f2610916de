using System.Diagnostics;
using System.Reflection;

namespace ZarnTrials;

/// <summary>This program once more, in a process and a data folder of its own.</summary>
abstract class OwnProgram : IDisposable
{
    protected OwnProgram(string name)
    {
        Folder = Directory.CreateTempSubdirectory(name + "-").FullName;
    }

    protected string Folder { get; }
    protected Process? Process { get; private set; }

    public bool IsAlive => Process is { HasExited: false };

    /// <summary>How many errors its log has.</summary>
    public int Errors => Lines.Count(static line => line.Contains(" Error ", StringComparison.Ordinal));

    protected IEnumerable<string> Lines => Directory.GetFiles(Path.Combine(Folder, "logs")).SelectMany(File.ReadLines);

    protected Process Start(params string[] arguments)
    {
        Process?.Dispose();
        var program = Environment.ProcessPath!;
        arguments = [.. arguments, "--data", Folder];
        if (Path.GetFileNameWithoutExtension(program) == "dotnet") arguments = [Assembly.GetEntryAssembly()!.Location, .. arguments];
        Process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Process.ErrorDataReceived += static (_, _) => { };
        Process.BeginErrorReadLine();
        return Process;
    }

    public void Dispose()
    {
        if (IsAlive) Process!.Kill();
        Process?.WaitForExit();
        Process?.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
