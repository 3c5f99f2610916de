namespace ZarnEngine;

/// <summary>How widgets show their state: colours laid over the target graphic. Shared by all that look alike.</summary>
public sealed record SelectableLook
{
    public static SelectableLook Default { get; } = new();

    public Color Hovered { get; init; } = new(1f, 1f, 1f, 0.08f);
    public Color Pressed { get; init; } = new(0f, 0f, 0f, 0.18f);

    /// <summary>How visible the widget and all on it are while it can't be used.</summary>
    public float DisabledOpacity { get; init; } = 0.4f;
    public float FadeSeconds { get; init; } = 0.1f;
}
