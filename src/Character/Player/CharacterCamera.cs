namespace ZarnCharacter;

/// <summary>A camera that follows somebody on foot.</summary>
public abstract class CharacterCamera : Component
{
    [Runtime]
    CharacterMotor? target;

    /// <summary>Whom it follows.</summary>
    public CharacterMotor? Target
    {
        get => target.Alive();
        set
        {
            if (target == value)
                return;
            target = value;
            TargetChanged.Invoke();
        }
    }

    [Runtime]
    public Signal TargetChanged { get; } = new();

    /// <summary>The target has moved in this frame.</summary>
    public abstract void UpdateForCharacterMotor();

    /// <param name="intensity">1 is a pistol's kick.</param>
    public virtual void Shake(float intensity, float seconds) { }
}
