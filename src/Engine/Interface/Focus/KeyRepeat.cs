namespace ZarnEngine;

/// <summary>Repeats a held key: at once, after a delay, and then at short intervals.</summary>
struct KeyRepeat
{
    const float FirstWait = 0.4f;
    const float NextWait = 0.05f;

    Key held;
    float due;

    public bool IsDue(InputState input, Key key)
    {
        var now = Time.UnscaledNow;
        if (input[key].WentDown)
        {
            held = key;
            due = now + FirstWait;
            return true;
        }
        if (held != key || !input[key].IsHeld || now < due)
            return false;
        due = now + NextWait;
        return true;
    }
}
