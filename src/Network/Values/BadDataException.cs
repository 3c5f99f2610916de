namespace ZarnNetwork;

/// <summary>
/// Thrown for received data that this game can't have written. Closes the connection that it came from, but affects nothing else.
/// </summary>
public sealed class BadDataException(string message) : Exception(message);
