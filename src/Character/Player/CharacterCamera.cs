namespace ZarnCharacter;

/// <summary>A camera that follows a character on foot.</summary>
public abstract class CharacterCamera : Component
{
    [Runtime]
    CharacterMotor? target;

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

    /// <summary>Called each frame as soon as the target has moved.</summary>
    public abstract void UpdateForCharacterMotor();

    /// <param name="intensity">1 is the kick of a pistol.</param>
    public virtual void Shake(float intensity, float seconds) { }
}
