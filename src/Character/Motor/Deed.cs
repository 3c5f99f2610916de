namespace ZarnCharacter;

/// <summary>
/// Something that somebody does for a while, such as a reload. Its moments come from the motion that shows it; a figure whose motions
/// don't know it takes a plain time for it instead, so that nothing is ever under way for good.
/// </summary>
[Runtime]
sealed class Deed(float plainSeconds)
{
    /// <summary>Motions begin within this time, and none lasts longer than that.</summary>
    const float BeginsWithin = 0.25f,
        LongestSeconds = 8f;

    float seconds;

    public bool IsUnderWay { get; private set; }

    /// <summary>The motion that shows it has begun.</summary>
    public bool IsShown { get; private set; }

    /// <summary>0..1 of the plain time.</summary>
    public float PlainShare => Math.Clamp(seconds / plainSeconds, 0f, 1f);

    public void Begin() => (IsUnderWay, IsShown, seconds) = (true, false, 0f);

    public void End() => IsUnderWay = IsShown = false;

    public void Show() => IsShown = IsUnderWay;

    /// <summary>Once a frame. True when it has to end without its motion.</summary>
    public bool Advance()
    {
        if (!IsUnderWay)
            return false;
        seconds += Time.Delta;
        return seconds >= (IsShown ? LongestSeconds : MathF.Max(plainSeconds, BeginsWithin));
    }
}
