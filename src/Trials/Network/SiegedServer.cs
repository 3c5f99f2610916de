using System.Diagnostics;
using System.Reflection;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>A game server in a process and a data folder of its own, for what could harm it.</summary>
sealed class SiegedServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("siege-").FullName;
    readonly Process process;

    public SiegedServer(int port)
    {
        var program = Environment.ProcessPath!;
        string[] arguments = ["--serve", $"{port}", "--data", folder];
        if (Path.GetFileNameWithoutExtension(program) == "dotnet") arguments = [Assembly.GetEntryAssembly()!.Location, .. arguments];
        process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        var printed = GameServerAddress.Parse(process.StandardOutput.ReadLine() ?? "")
            ?? throw new InvalidOperationException("The server doesn't start.");
        Address = printed with { Host = "127.0.0.1" };
    }

    public GameServerAddress Address { get; }
    public bool IsAlive => !process.HasExited;

    public double Megabytes
    {
        get
        {
            process.Refresh();
            return Math.Round(process.WorkingSet64 / 1e6);
        }
    }

    /// <summary>Of all that it has written down, but the shapes of cars and people, which every game makes once and keeps.</summary>
    public double FolderMegabytes => Math.Round(new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
        .Where(file => !file.FullName.StartsWith(Path.Combine(folder, "models"), StringComparison.Ordinal))
        .Sum(static file => file.Length) / 1e6, 1);

    /// <summary>Of its log.</summary>
    public int Errors => Directory.GetFiles(Path.Combine(folder, "logs"))
        .Sum(static file => File.ReadLines(file).Count(static line => line.Contains(" Error ", StringComparison.Ordinal)));

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
