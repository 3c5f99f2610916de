namespace ZarnCharacter;

/// <summary>The receiver of a call, and the message to send to it.</summary>
public record struct AICall(SceneObject? Target, string Message, bool PassCaller = false)
{
    public readonly void Make(SceneObject caller)
    {
        if (Target && !string.IsNullOrEmpty(Message))
            Target.SendMessage(Message, PassCaller ? caller : null);
    }
}
