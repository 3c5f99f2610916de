namespace ZarnDesktop;

/// <summary>A command-line flag: its name, the names of its values, and a short help text.</summary>
sealed record Flag(string Name, string Values, string Help, Action<Launch, FlagValues> Apply);
