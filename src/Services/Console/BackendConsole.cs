using System.Globalization;
using System.Text.Json;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>
/// Controls the backend with text commands. "FUNCTION {json}" runs a cloud function or a client call as this device's player. "clock +24h",
/// "latency 300", "connection off", and "fail FUNCTION" simulate a later time, a slow or broken connection, and a failure.
/// </summary>
public sealed class BackendConsole(Game game)
{
    /// <summary>Beyond this, dates that the service calculates would be out of range.</summary>
    static readonly TimeSpan MaxShift = TimeSpan.FromDays(100 * 365);

    /// <summary>
    /// Runs a command. Returns the response as plain JSON, or an empty string if the command only sets a condition. Throws a
    /// <see cref="ConsoleRefusal"/> with the reason if the command fails.
    /// </summary>
    public async Task<string> Run(string line)
    {
        var (word, rest) = line.Trim().Split(' ', 2) is [var first, var second] ? (first, second.Trim()) : (line.Trim(), "");
        switch (word)
        {
            case "clock":
                game.Clock.Shift = Limit(game.Clock.Shift.TotalSeconds + ReadSeconds(rest));
                return "";
            case "latency":
                ServiceClient.Current.LatencySeconds = ReadMilliseconds(rest) / 1000f;
                return "";
            case "connection":
                if (rest is not ("on" or "off" or "bad"))
                    throw new ConsoleRefusal("the connection can be on, off, or bad");
                ServiceClient.Current.IsCutOff = rest == "off";
                ServiceClient.Current.LosesFirstAttempts = rest == "bad";
                return "";
            case "fail":
                ServiceClient.Current.FailNext(rest.Length > 0 ? rest : throw new ConsoleRefusal("fail needs the name of a function"));
                return "";
        }
        var request = rest.Length > 0 ? rest : JsonPlugin.EMPTY_JSON;
        try
        {
            using var parsed = JsonDocument.Parse(request);
            if (parsed.RootElement.ValueKind != JsonValueKind.Object)
                throw new ConsoleRefusal("the request isn't an object: {\"Name\": value}");
        }
        catch (JsonException e)
        {
            throw new ConsoleRefusal($"the request isn't valid JSON: {e.Message}");
        }

        if (!PlayFabClientAPI.IsClientLoggedIn())
            await SignIn();
        return AzureFunctions.AllMethods.Contains(word) ? await RunFunction(word, request) : await RunClientCall(word, request);
    }

    /// <summary>Signs in like the game, with the saved credential or the device, and makes sure that the player has a first car.</summary>
    static async Task SignIn()
    {
        var auth = NimboModule.Get<NimboAuthModule>();
        var login = await BackendTasks.Call<NimboLoginResult>(Credential.Exist() ? auth.AutoLogin : auth.LoginWithDevice);
        if (!login.IsSuccess)
            throw new ConsoleRefusal($"signing in failed: {login.Error!.Message}");
        if (await FirstCar.Ensure(LoginForm.DefaultCarID) is { } error)
            throw new ConsoleRefusal(error.Message);
    }

    static async Task<string> RunFunction(string name, string request)
    {
        var response = new TaskCompletionSource<ExecuteFunctionResult>();
        PlayFabCloudScriptAPI.ExecuteFunction(
            new() { FunctionName = name, FunctionParameter = JsonDocument.Parse(request).RootElement },
            response.SetResult,
            error => response.SetException(new ConsoleRefusal(error.ErrorMessage))
        );
        var result = await response.Task;
        return FunctionUtils.GetNimboError(result) is { } error
            ? throw new ConsoleRefusal(error.Message)
            : Compressor.Decompress(result.FunctionResult!);
    }

    static Task<string> RunClientCall(string name, string request)
    {
        var response = new TaskCompletionSource<string>();
        ServiceClient.Current.SendJson(name, request, response.SetResult, error =>
            response.SetException(new ConsoleRefusal(error.ErrorMessage))
        );
        return response.Task;
    }

    static int ReadMilliseconds(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var milliseconds)
            ? milliseconds
            : throw new ConsoleRefusal("latency needs whole milliseconds");

    /// <summary>Parses times like "+24h", "-30m", "+90s", and "+7d".</summary>
    static double ReadSeconds(string text)
    {
        if (text.Length < 2 || !double.TryParse(text[..^1], NumberStyles.Float, CultureInfo.InvariantCulture, out var count))
            throw new ConsoleRefusal("clock needs a time such as +24h");
        return count
            * text[^1] switch
            {
                's' => 1,
                'm' => 60,
                'h' => 3600,
                'd' => 86_400,
                _ => throw new ConsoleRefusal("clock takes seconds, minutes, hours, or days: s, m, h, d"),
            };
    }

    static TimeSpan Limit(double seconds) =>
        Math.Abs(seconds) <= MaxShift.TotalSeconds
            ? TimeSpan.FromSeconds(seconds)
            : throw new ConsoleRefusal("clock can be set ahead or back by at most 100 years"); // also for NaN
}

/// <summary>Thrown if the backend or the console refuses a command.</summary>
public sealed class ConsoleRefusal(string message) : Exception(message);
