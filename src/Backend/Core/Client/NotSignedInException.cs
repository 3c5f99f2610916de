namespace Nimbo;

/// <summary>Thrown by calls that need a signed-in player if there is none. Nothing is sent, and no callback runs.</summary>
public sealed class NotSignedInException() : InvalidOperationException("Must be logged in to call this method");
