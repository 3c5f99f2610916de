using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>A measurement by name for the command line; answers its figures in one flat object.</summary>
public sealed record Benchmark(string Name, string What, Func<Game, JsonObject> Run)
{
    /// <summary>It measures the picture.</summary>
    public bool NeedsWindow { get; init; }

    /// <summary>It measures what belongs to the picture, too, unless it is told to run without a window.</summary>
    public bool TakesWindow { get; init; }

    /// <summary>It measures what other threads do beside the game.</summary>
    public bool IsRealTime { get; init; }

    /// <summary>The same for what the word behind its name says.</summary>
    public Func<Game, string, JsonObject>? RunOn { get; init; }
}
