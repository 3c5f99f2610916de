using System.Text.Json;
using Nimbo;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    const int Attempts = 3;
    const int PauseMilliseconds = 250;

    /// <summary>Runs writes one after another. Otherwise a retry could overwrite a newer value.</summary>
    readonly TurnQueue writes = new();

    /// <summary>Data of all writes that aren't complete, in the order requested.</summary>
    readonly List<Dictionary<string, string>> unwritten = [];

    /// <summary>Saves all pairs or none. Failures are logged.</summary>
    Task<bool> Write(string what, params (string Key, string Value)[] pairs)
    {
        var request = new UpdateUserDataRequest { Data = pairs.ToDictionary(pair => pair.Key, pair => pair.Value) };
        unwritten.Add(request.Data);
        return writes.Run(async () =>
        {
            var isWritten =
                unwritten.Contains(request.Data)
                && await Ask<EmptyResponse>(what, (done, failed) => PlayFabClientAPI.UpdateUserData(request, done, failed)) is not null;
            return !unwritten.Remove(request.Data) || isWritten;
        });
    }

    /// <summary>
    /// Sends everything that isn't written yet at once, without waiting for the response: the player is signing out, or closing the game.
    /// </summary>
    void WriteRest()
    {
        var rest = new Dictionary<string, string>();
        foreach (var (key, value) in unwritten.SelectMany(static data => data))
            rest[key] = value;
        unwritten.Clear();
        if (rest.Count > 0 && PlayFabClientAPI.IsClientLoggedIn())
            PlayFabClientAPI.UpdateUserData(new() { Data = rest }, static _ => { }, static _ => { });
    }

    /// <summary>Saves a choice of the player, and tells them if that fails.</summary>
    async Task<bool> SaveChoice(string value, params string[] keys)
    {
        if (await Write(keys[0], [.. keys.Select(key => (key, value))]))
            return true;
        new Nimbo.UI.PopupViewer().ShowOrJoinSimplePopup(new("Sorry", "Your choice couldn't be saved. Please choose again."));
        return false;
    }

    /// <summary>
    /// Returns the stored texts by key, or all of them if no keys are given. Returns null after a failure, which is logged.
    /// </summary>
    async Task<Dictionary<string, string>?> Read(string what, params string[] keys)
    {
        var request = new GetUserDataRequest { Keys = keys.Length > 0 ? [.. keys] : null };
        var answer = await Ask<GetUserDataResult>(what, (done, failed) => PlayFabClientAPI.GetUserData(request, done, failed));
        return answer?.Data.ToDictionary(entry => entry.Key, entry => entry.Value.Value);
    }

    /// <summary>Returns the script's results by name, or null after a failure, which is logged.</summary>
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

    /// <summary>Retries failed calls, so that short interruptions of the connection go unnoticed.</summary>
    async Task<T?> Ask<T>(string what, Action<Action<T>, Action<PlayFabError>> call)
        where T : class
    {
        for (var attempt = 1; PlayFabClientAPI.IsClientLoggedIn(); attempt++) // A game server isn't signed in as a player.
        {
            var (answer, error) = await AskOnce(call);
            if (error is null)
                return answer;
            var report = $"{what}: {error.GenerateErrorReport()}";
            Log.Warning(report); // Not an error: the connection is to blame, not the game.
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
