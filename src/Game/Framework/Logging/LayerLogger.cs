/*
 * Writes messages to the engine's log, prefixed with the class name of the object that sends them.
 * Untagged messages go through LogInternal, which loads the layer settings on first use and keeps
 * them in a static field. Tagged ones skip the settings and are printed at once.
 */
namespace ZarnStudios;

/// <summary>Prints a class's messages only if its layer is enabled in the settings. Messages with a tag are always printed.</summary>
public static class LayerLogger
{
    const string logLayerSOKey = "LogLayerSO";
    static LogLayerSO? _logLayerSO;

    public static void Log(object obj, object? message) => LogInternal(obj, message, ZarnEngine.Log.Info);

    public static void LogWarning(object obj, object? message) => LogInternal(obj, message, ZarnEngine.Log.Warning);

    public static void LogError(object obj, object? message) => LogInternal(obj, message, ZarnEngine.Log.Error);

    public static void Log(object obj, ActiveLogType activeLogType, object? message) =>
        ZarnEngine.Log.Info(Tagged(obj, activeLogType, message));

    public static void LogWarning(object obj, ActiveLogType activeLogType, object? message) =>
        ZarnEngine.Log.Warning(Tagged(obj, activeLogType, message));

    public static void LogError(object obj, ActiveLogType activeLogType, object? message) =>
        ZarnEngine.Log.Error(Tagged(obj, activeLogType, message));

    /// <summary>
    /// Callers can't await this. Until the settings are loaded, a message is printed only after the
    /// load, so a tagged message logged later can appear first.
    /// </summary>
    static async void LogInternal(object obj, object? message, Action<string> print)
    {
        if (!_logLayerSO)
            await IntAsync();
        var name = obj.GetType().Name;
        // Names must match exactly, including case. A class without a layer prints nothing, and
        // one listed twice prints twice.
        foreach (var layer in _logLayerSO!.LogLayers)
            if (layer.Enabled && layer.Name == name)
                print(Line(name, message));
    }

    static async Task IntAsync() =>
        _logLayerSO = await Game.Current.Assets.LoadAsync<LogLayerSO>(logLayerSOKey).Task
            ?? throw new InvalidOperationException($"The log's layers are missing at \"{logLayerSOKey}\".");

    /// <summary>
    /// With the tag None, a class Foo logging "hi" gives "None Foo: hi".
    /// </summary>
    static string Tagged(object obj, ActiveLogType tag, object? message) => $"{tag} {Line(obj.GetType().Name, message)}";

    static string Line(string name, object? message) => $"{name}: {message}";
}
