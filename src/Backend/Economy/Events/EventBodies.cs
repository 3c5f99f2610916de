using System.Text.Json;

namespace Nimbo;

// Requests and responses of the event functions. The client itself sends only the first two.

public sealed class FunctionGetNimboEventsRequest : FunctionBaseRequest
{
    public bool ActiveOnly;
    public string ByCategory = "";
}

public sealed class FunctionGetNimboEventRequest : FunctionBaseRequest
{
    public string EventID = "";
}

public sealed class FunctionGetNimboEventsResult
{
    public List<NimboEvent> Events = [];
}

public sealed class FunctionGetNimboEventResult
{
    public NimboEvent? Event;
}

public sealed class FunctionStartEventRequest : FunctionBaseRequest
{
    public string EventID = "";
    public bool Manual;
}

public sealed class FunctionStopEventRequest : FunctionBaseRequest
{
    public string EventID = "";
    public bool Manual;
}

public sealed class FunctionExecuteEventRequest : FunctionBaseRequest
{
    public string EventID = "";
}

public sealed class FunctionEventProccesRequest : FunctionBaseRequest
{
    public string EventID = "";
    public bool Manual;
}

public sealed class CreateNimboEventRequest : FunctionBaseRequest
{
    public string DisplayName = "";
}

public sealed class FunctionDurableTaskRequest : FunctionBaseRequest
{
    public string EventID = "";
    public JsonElement? FunctionRequest;
    public string FunctionName = "";
    public long Delay;

    public bool IsValid() => FunctionName.Length > 0 && EventID.Length > 0 && Delay > 0;
}

public sealed class FunctionStartDurableTaskResult
{
    public string DurableTaskInstanceID = "";
    public string EventID = "";
    public DateTime ExecuteDate;
}

public sealed class FunctionGetEventLogResult
{
    public List<EventExecutionLog> Logs = [];
}

public sealed class FunctionGetEventQueueResult
{
    public EventQueueContainer? QueueContainer;
}

public class ExecuteFunctionEventArgs
{
    public string ClassName = "";
    public string EventID = "";
}

public class ExecuteFunctionProfileArgs : FunctionBaseRequest
{
    public string ClassName = "";
}

public sealed class ExecuteFunctionTaskArgs : FunctionBaseRequest
{
    public string ClassName = "";
}

public sealed class EventExecutionLog
{
    public string EventID = "";
    public string EventName = "";
    public bool IsSuccess;
    public string Message = "";
    public DateTime? LogDate;
}

/// <summary>IDs of waiting events.</summary>
public sealed class EventQueueContainer
{
    public List<string>? ExecuteMessages;
    public List<string>? StartMessages;
    public List<string>? StopMessages;

    public bool IsEventInQueue(string eventID) =>
        ExecuteMessages?.Contains(eventID) == true || StartMessages?.Contains(eventID) == true || StopMessages?.Contains(eventID) == true;
}

public sealed class NimboGetEventsRequest
{
    public bool ActiveOnly;
    public string ByCategory = "";
}

public sealed class NimboGetEventsResult : NimboBaseResult
{
    public List<NimboEvent> Events = [];
}

public sealed class NimboGetEventResult : NimboBaseResult
{
    public NimboEvent? Event;
}
