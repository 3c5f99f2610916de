namespace ZarnCharacter;

/// <summary>
/// A bool that changes only after the new value has lasted for a while. It keeps characters from starting and stopping every other frame.
/// </summary>
public struct SustainedBool(float seconds)
{
    float held;

    public bool Value { get; private set; }

    public bool Update(bool now)
    {
        held = now == Value ? 0f : held + Time.Delta;
        if (held < seconds)
            return Value;
        Value = now;
        held = 0f;
        return now;
    }

    public void Reset(bool value) => (Value, held) = (value, 0f);
}
