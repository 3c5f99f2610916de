using System.Text.Json;
using Nimbo;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    const int Attempts = 3;
    const int PauseMilliseconds = 250;

    /// <summary>In the order of asking, or a repeated write would bring an old value back.</summary>
    readonly TurnQueue writes = new();

    /// <summary>All of it or nothing. A failure is logged.</summary>
    Task<bool> Write(string what, params (string Key, string Value)[] pairs) =>
        writes.Run(async () =>
        {
            var request = new UpdateUserDataRequest { Data = pairs.ToDictionary(pair => pair.Key, pair => pair.Value) };
            return await Ask<EmptyResponse>(what, (done, failed) => PlayFabClientAPI.UpdateUserData(request, done, failed)) is not null;
        });

    /// <summary>What the player has chosen: he learns that it won't last.</summary>
    async Task<bool> Keep(string value, params string[] keys)
    {
        if (await Write(keys[0], [.. keys.Select(key => (key, value))]))
            return true;
        new Nimbo.UI.PopupViewer().ShowOrJoinSimplePopup(new("Sorry", "Your choice couldn't be saved. Please make it again."));
        return false;
    }

    /// <summary>The stored texts by key, all of them when none is named; null after a failure, which is logged.</summary>
    async Task<Dictionary<string, string>?> Read(string what, params string[] keys)
    {
        var request = new GetUserDataRequest { Keys = keys.Length > 0 ? [.. keys] : null };
        var answer = await Ask<GetUserDataResult>(what, (done, failed) => PlayFabClientAPI.GetUserData(request, done, failed));
        return answer?.Data.ToDictionary(entry => entry.Key, entry => entry.Value.Value);
    }

    /// <summary>What the script answers, by name; null after a failure, which is logged.</summary>
    async Task<Dictionary<string, string>?> RunScript(string name, params (string Name, object Value)[] arguments)
    {
        var request = new ExecuteCloudScriptRequest
        {
            FunctionName = name,
            FunctionParameter = arguments.ToDictionary(argument => argument.Name, argument => argument.Value),
        };
        var answer = await Ask<ExecuteCloudScriptResult>(name, (done, failed) =>
            PlayFabClientAPI.ExecuteCloudScript(request, done, failed)
        );
        if (answer is null)
            return null;
        return answer.FunctionResult is { ValueKind: JsonValueKind.Object } result
            ? result.EnumerateObject().ToDictionary(member => member.Name, member => member.Value.ToString())
            : [];
    }

    /// <summary>A short hole in the connection costs the player nothing.</summary>
    async Task<T?> Ask<T>(string what, Action<Action<T>, Action<PlayFabError>> call)
        where T : class
    {
        for (var attempt = 1; PlayFabClientAPI.IsClientLoggedIn(); attempt++) // A game server has no player.
        {
            var (answer, error) = await AskOnce(call);
            if (error is null)
                return answer;
            var report = $"{what}: {error.GenerateErrorReport()}";
            Log.Warning(report); // No error of the game: the connection is bad.
            if (attempt == Attempts || error.Error == PlayFabErrorCode.InvalidAuthToken)
                return null;
            await Delay.Milliseconds(PauseMilliseconds * attempt, this);
        }
        return null;
    }

    Task<(T? Answer, PlayFabError? Error)> AskOnce<T>(Action<Action<T>, Action<PlayFabError>> call)
        where T : class
    {
        var answer = new TaskCompletionSource<(T?, PlayFabError?)>();
        call(result => Finish(result, null), error => Finish(null, error));
        return answer.Task;

        void Finish(T? result, PlayFabError? error)
        {
            if (this)
                answer.TrySetResult((result, error));
        }
    }
}
