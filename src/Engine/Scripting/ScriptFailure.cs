namespace ZarnEngine;

/// <summary>A line of a script has failed. The message is for the author of the script.</summary>
public sealed class ScriptFailure(string message) : Exception(message);
