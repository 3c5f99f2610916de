using System.Collections;
using Nimbo;
using ZarnContent;
using ZarnTrials;
using ZarnEngine;
using ZarnServices;
using ZarnStudios;

namespace ZarnDesktop;

/// <summary>Joins the parts of the game before the first scene: scenes, assets, services, script words.</summary>
static class Wiring
{
    public static void Connect(Game game, Launch launch)
    {
        LocalOutside.Provide(game);
        if (launch.GameServer is { } server) game.Outside.Settings = game.Outside.Settings with { GameServer = server };
        AllAssets.Register(game);
        AllTrials.Register(game);
        ConnectBackend(game, launch);
        QualityManager.ApplySaved(game.Preferences);
        RaiseWord.AddTo(game.ScriptWords);
        AutopilotWord.AddTo(game.ScriptWords);
    }

    static void ConnectBackend(Game game, Launch launch)
    {
        var random = new Random(game.Options.Seed);
        var service = new LocalBackend(launch.BackendFolder ?? game.Storage.Root, ServiceContent.Make, game.Clock, random);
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
