namespace Nimbo;

/// <summary>Thrown directly by the method that was called. Nothing was sent, and no callback follows.</summary>
public sealed class NotSignedInException() : InvalidOperationException("Must be logged in to call this method");
