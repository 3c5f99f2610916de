using Utilities.Inputs;
using ZarnEngine;

namespace VehicleTests;

/// <summary>A game without a scene, in a folder of its own.</summary>
sealed class BareGame : IDisposable
{
    public BareGame() => Game = new Game(new GameOptions { DataFolder = Folder, IsStepped = true });

    public string Folder { get; } = Directory.CreateTempSubdirectory("vehicle-test-").FullName;
    public Game Game { get; }

    public void Dispose()
    {
        InputsManager.Dispose();
        Game.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
