using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>A named measurement that the command line can run. Its results are a JSON object.</summary>
public sealed record Benchmark(string Name, string What, Func<Game, JsonObject> Run)
{
    /// <summary>Whether the benchmark measures drawing and can't run without a window.</summary>
    public bool NeedsWindow { get; init; }

    /// <summary>Whether the benchmark also measures drawing, unless it runs with <c>--headless</c>.</summary>
    public bool TakesWindow { get; init; }

    /// <summary>Whether the game runs in real time, because the benchmark also measures work on other threads.</summary>
    public bool IsRealTime { get; init; }

    /// <summary>Runs the benchmark with the argument given after its name.</summary>
    public Func<Game, string, JsonObject>? RunOn { get; init; }
}
