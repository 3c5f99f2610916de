namespace Nimbo;

/// <summary>Thrown in the caller's own call; nothing was sent and no callback follows.</summary>
public sealed class NotSignedInException() : InvalidOperationException("Must be logged in to call this method");
