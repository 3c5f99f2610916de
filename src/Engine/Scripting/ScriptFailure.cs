namespace ZarnEngine;

/// <summary>A line of a script that didn't go as it should; the message is for whoever wrote the script.</summary>
public sealed class ScriptFailure(string message) : Exception(message);
