namespace ZarnKit;

/// <summary>Animates an amount to its new value, so that the player notices what they got or spent.</summary>
public sealed class RollingNumber : Component
{
    const float Seconds = 0.6f;

    /// <summary>Formats the amount.</summary>
    [Runtime]
    public Func<int, string> Write { get; set; } = static amount => amount.Localized();

    [Runtime]
    public int Value { get; private set; }

    [Runtime]
    float shown;

    [Runtime]
    bool isSet;

    /// <summary>The first value appears without animation.</summary>
    public void Set(int value)
    {
        if (isSet && value == Value)
            return;
        Tween.Stop(this);
        Value = value;
        if (isSet && IsActiveAndEnabled)
            Tween.Value(shown, Show, value, Seconds).Ease(Easings.OutCubic).Unscaled().For(this);
        else
            Show(value);
        isSet = true;
    }

    /// <summary>Redraws the number when the language changes, because the number format depends on it.</summary>
    protected override void OnEnabled() => Hear(Localization.Changed, () =>
        {
            if (isSet)
                Show(shown);
        });

    protected override void OnDisabled()
    {
        Tween.Stop(this);
        if (isSet)
            shown = Value;
        if (isSet && GetComponent<TextLabel>() is { IsDestroyed: false })
            Show(Value);
    }

    void Show(float amount)
    {
        shown = amount;
        GetComponent<TextLabel>()!.Text = Write((int)MathF.Round(amount));
    }
}
