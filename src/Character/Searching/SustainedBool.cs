namespace ZarnCharacter;

/// <summary>Changes only when the new answer has held for a while, so that nobody starts and stops from frame to frame.</summary>
public struct SustainedBool(float seconds)
{
    float held;

    public bool Value { get; private set; }

    public bool Update(bool now)
    {
        held = now == Value ? 0f : held + Time.Delta;
        if (held < seconds)
            return Value;
        (Value, held) = (now, 0f);
        return now;
    }

    public void Reset(bool value) => (Value, held) = (value, 0f);
}
