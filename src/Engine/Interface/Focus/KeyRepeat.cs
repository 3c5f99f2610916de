namespace ZarnEngine;

/// <summary>A held key acts at once, and after a moment again and again.</summary>
struct KeyRepeat
{
    const float FirstWait = 0.4f,
        NextWait = 0.05f;

    Key held;
    float due;

    public bool IsDue(InputState input, Key key)
    {
        var now = Time.UnscaledNow;
        if (input[key].WentDown)
        {
            (held, due) = (key, now + FirstWait);
            return true;
        }
        if (held != key || !input[key].IsHeld || now < due)
            return false;
        due = now + NextWait;
        return true;
    }
}
