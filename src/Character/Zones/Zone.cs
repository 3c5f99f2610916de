namespace ZarnCharacter;

/// <summary>A trigger that sends a message to everything that enters or leaves it.</summary>
public abstract class Zone : Component
{
    protected abstract string EnterMessage { get; }
    protected abstract string LeaveMessage { get; }

    protected override void OnTriggerEnter(Collider other) => other.SceneObject.SendMessage(EnterMessage, this);

    protected override void OnTriggerExit(Collider other)
    {
        if (other)
            other.SceneObject.SendMessage(LeaveMessage, this);
    }
}
