namespace ZarnCharacter;

/// <summary>Whom a call reaches, and what it sets going there.</summary>
public record struct AICall(SceneObject? Target, string Message, bool PassCaller = false)
{
    public readonly void Make(SceneObject caller)
    {
        if (Target && !string.IsNullOrEmpty(Message))
            Target.SendMessage(Message, PassCaller ? caller : null);
    }
}
