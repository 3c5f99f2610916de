using ZarnNetwork;

namespace ZarnTrials;

/// <summary>A game server in a process of its own.</summary>
sealed class SiegedServer : OwnProgram
{
    public SiegedServer(int port)
        : base("siege")
    {
        var printed = GameServerAddress.Parse(Start(["--serve", $"{port}"]).StandardOutput.ReadLine() ?? "")
            ?? throw new InvalidOperationException("The server doesn't start.");
        Address = printed with { Host = "127.0.0.1" };
    }

    public GameServerAddress Address { get; }

    public double Megabytes
    {
        get
        {
            Process!.Refresh();
            return Math.Round(Process.WorkingSet64 / 1e6);
        }
    }

    /// <summary>
    /// Size of everything that the server has saved, without the models of cars and people, which every game generates once and keeps.
    /// </summary>
    public double FolderMegabytes =>
        Math.Round(
            new DirectoryInfo(Folder)
                .EnumerateFiles("*", SearchOption.AllDirectories)
                .Where(file => !file.FullName.StartsWith(Path.Combine(Folder, "models"), StringComparison.Ordinal))
                .Sum(static file => file.Length) / 1e6,
            1
        );
}
