using ZarnContent;
using ZarnEngine;
using ZarnNetwork;
using ZarnStudios;

namespace ZarnDesktop;

/// <summary>A game server: the game's own scene without a player, open to those of other machines.</summary>
sealed class ServeMode(int port) : IMode
{
    /// <summary>Its private key; players know the server by the public half.</summary>
    const string KeyFile = "game-server.key";

    public int Run(Launch launch)
    {
        launch.IsHeadless = true;
        return Session.Run(launch, isStepped: false, session =>
        {
            session.Game.Scenes.Load(launch.Scene ?? GarageScene.Definition.Name);
            if (SocketListener.Open(port, ReadKey(session.Game.Storage)) is not { } listener)
            {
                Console.Error.WriteLine($"Port {port} is taken.");
                return ExitCodes.WrongUse;
            }
            MatchNetworkManager.Instance!.Serve(listener);
            Console.WriteLine(new GameServerAddress(Environment.MachineName, listener.Port, listener.PublicKey));
            return MainLoop.Run(session.Game, script: null);
        });
    }

    static byte[] ReadKey(DataFolder storage)
    {
        if (storage.Read(KeyFile) is { } kept) return kept;
        var made = SocketListener.MakePrivateKey();
        storage.Write(KeyFile, made);
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(storage.PathOf(KeyFile), UnixFileMode.UserRead | UnixFileMode.UserWrite);
        return made;
    }
}
