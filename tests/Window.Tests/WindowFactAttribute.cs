namespace WindowTests;

/// <summary>
/// A test that opens the game's window, on a virtual display if there is one (Linux, package xvfb), or else on the real one.
/// </summary>
sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        if (!HasDisplay && !HasHiddenDisplay)
            Skip = "No display, and the package xvfb isn't installed.";
    }

    public static bool HasHiddenDisplay { get; } =
        OperatingSystem.IsLinux()
        && (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, "xvfb-run")));

    static bool HasDisplay => !OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));
}
