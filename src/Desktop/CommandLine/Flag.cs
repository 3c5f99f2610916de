namespace ZarnDesktop;

/// <summary>One flag: its name, the names of its values, what it does in a few words.</summary>
sealed record Flag(string Name, string Values, string Help, Action<Launch, FlagValues> Apply);
