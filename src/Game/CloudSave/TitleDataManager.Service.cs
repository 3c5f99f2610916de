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

    /// <summary>Latest known values of everything that the signed-in player has stored. Never contains another player's values.</summary>
    readonly Dictionary<string, string> known = [];

    /// <summary>Everything that the player has stored. Null unless <see cref="ReadOnce"/> is running.</summary>
    Dictionary<string, string>? snapshot;

    /// <summary>Saves all pairs or none. Writes requested while another one is running share the next call. Failures are logged.</summary>
    Task<bool> Write(string what, params (string Key, string Value)[] pairs)
    {
        var data = pairs.ToDictionary(pair => pair.Key, pair => pair.Value);
        unwritten.Add(data);
        return writes.Run(async () =>
        {
            await Delay.NextFrame(this);
            if (!unwritten.Contains(data))
                return true; // Another call has included it.
            var sent = unwritten.ToArray();
            var request = new UpdateUserDataRequest { Data = Merge(sent) };
            if (await Ask<EmptyResponse>(what, (done, failed) => PlayFabClientAPI.UpdateUserData(request, done, failed)) is null)
                return !unwritten.Remove(data);
            unwritten.RemoveAll(sent.Contains);
            Remember(request.Data);
            if (snapshot is not null)
                snapshot = Merge([snapshot, request.Data]);
            return true;
        });
    }

    /// <summary>
    /// Immediately sends everything that hasn't been written yet, without waiting for the response. Called when the player signs out or
    /// closes the game.
    /// </summary>
    void WriteRest()
    {
        if (unwritten.Count > 0 && PlayFabClientAPI.IsClientLoggedIn())
            PlayFabClientAPI.UpdateUserData(new() { Data = Merge(unwritten) }, static _ => { }, static _ => { });
        unwritten.Clear();
    }

    /// <summary>Later values replace earlier ones.</summary>
    static Dictionary<string, string> Merge(IEnumerable<Dictionary<string, string>> parts)
    {
        var all = new Dictionary<string, string>();
        foreach (var (key, value) in parts.SelectMany(static data => data))
            all[key] = value;
        return all;
    }

    /// <summary>Runs work that reads most of the player's stored data. All its reads share a single call to the service.</summary>
    public async Task ReadOnce(Func<Task> work)
    {
        snapshot = await Read("Cloud data");
        try
        {
            await work();
        }
        finally
        {
            snapshot = null;
        }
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
        if (snapshot is { } all)
            return all.Where(entry => keys.Length == 0 || keys.Contains(entry.Key)).ToDictionary();
        var request = new GetUserDataRequest { Keys = keys.Length > 0 ? [.. keys] : null };
        var answer = await Ask<GetUserDataResult>(what, (done, failed) => PlayFabClientAPI.GetUserData(request, done, failed));
        var stored = answer?.Data.ToDictionary(entry => entry.Key, entry => entry.Value.Value);
        if (stored is not null)
            Remember(stored);
        return stored;
    }

    void Remember(Dictionary<string, string> stored)
    {
        foreach (var (key, value) in stored)
            known[key] = value;
    }

    /// <summary>Returns the newest value for this key, even if it's still being saved.</summary>
    string? LatestOf(string key) => unwritten.FindLast(data => data.ContainsKey(key))?[key] ?? known.GetValueOrDefault(key);

    /// <summary>
    /// Whether everything stored for the car has been loaded. One known key doesn't prove that, because a choice that the player has just made
    /// is known, too.
    /// </summary>
    bool IsKnown(string car) => known.ContainsKey("eng" + car) && known.ContainsKey("cbc" + car);

    /// <summary>
    /// Returns what a player has stored for a car. For the signed-in player, the garage has usually loaded it already, so no request
    /// is needed. Otherwise, the script returns it.
    /// </summary>
    async Task<StoredCar?> ReadCar(string script, string player, string car)
    {
        if (player == ServiceClient.Current.Session?.PlayFabId && IsKnown(car))
            return OwnCar(car);
        var stored = await RunScript(script, ("playFabId", player), ("carItemID", car));
        return stored is null ? null : new(car, stored.ToDictionary(entry => entry.Key + car, entry => entry.Value));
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

    /// <summary>Retries calls that the service couldn't carry out. Lost ones have already been repeated by then.</summary>
    async Task<T?> Ask<T>(string what, Action<Action<T>, Action<PlayFabError>> call)
        where T : class
    {
        for (var attempt = 1; PlayFabClientAPI.IsClientLoggedIn(); attempt++) // Ends when the player signs out.
        {
            var (answer, error) = await AskOnce(call);
            if (error is null)
                return answer;
            var report = $"{what}: {error.GenerateErrorReport()}";
            Log.Warning(report); // Not an error: usually, only the connection is to blame.
            if (attempt == Attempts || error.IsUnanswered || error.Error == PlayFabErrorCode.InvalidAuthToken)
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
