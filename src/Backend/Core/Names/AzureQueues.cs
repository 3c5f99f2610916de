/*
 * Names the server's work queues and maps each to its container name; nameof makes every queue's
 * value equal its identifier, so renaming a constant changes the value too.
 */
namespace Nimbo;

/// <summary>The server's work queues. The client never posts to them.</summary>
public static class AzureQueues
{
    public const string BattlePassPostProcess = nameof(BattlePassPostProcess);
    public const string StartNimboEvent = nameof(StartNimboEvent);
    public const string StopNimboEvent = nameof(StopNimboEvent);
    public const string ExecuteNimboEvent = nameof(ExecuteNimboEvent);

    /// <summary>
    /// Found by reflection, so a new constant appears here by itself, while GetQueueContainerName
    /// needs its own case for it.
    /// </summary>
    public static List<string> AllQueues => StringConstants.ValuesOf(typeof(AzureQueues));

    /// <summary>Returns an empty string for an unknown queue.</summary>
    public static string GetQueueContainerName(string queue) =>
        queue switch
        {
            BattlePassPostProcess => "nimbo-battlepass-queue",
            StartNimboEvent => "nimbo-start-event-queue",
            StopNimboEvent => "nimbo-stop-event-queue",
            ExecuteNimboEvent => "nimbo-execute-event-queue",
            _ => "",
        };
}

public enum FunctionExecuteBehavior
{
    AZURE_FUNCTION,
    AZURE_QUEUE,
}
