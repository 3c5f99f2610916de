using System.Collections;
using Nimbo;
using ZarnContent;
using ZarnEngine;
using ZarnServices;

namespace ZarnDesktop;

/// <summary>Joins the parts of the game before the first scene: scenes, assets, services, script words.</summary>
static class Wiring
{
    public static void Connect(Game game, Launch launch)
    {
        LocalOutside.Provide(game);
        AllAssets.Register(game);
        AllScenes.Register(game);
        ConnectBackend(game, launch);
    }

    static void ConnectBackend(Game game, Launch launch)
    {
        // In stepped play chance repeats itself; otherwise a restart would repeat the last wins.
        var random = new Random(game.Options.IsStepped ? launch.Seed : System.Security.Cryptography.RandomNumberGenerator.GetInt32(int.MaxValue));
        var service = new LocalBackend(launch.BackendFolder ?? game.Storage.Root, ServiceContent.Make(), game.Clock, random);
        game.Ended += service.Dispose;
        PlayFabSettings.Transport = service;

        var console = new BackendConsole(game);
        game.ScriptWords.Add("backend", arguments => RunLine(console, arguments.Rest()));
    }

    static IEnumerator RunLine(BackendConsole console, string line)
    {
        var answer = console.Run(line);
        yield return answer;
        if (answer.GetAwaiter().GetResult() is { Length: > 0 } text) Console.WriteLine(text);
    }
}
