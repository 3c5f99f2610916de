namespace ZarnNetwork;

/// <summary>What arrived can't have been written by this game. It ends the connection that it came by, and nothing else.</summary>
public sealed class BadDataException(string message) : Exception(message);
