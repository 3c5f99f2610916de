namespace ZarnEngine;

/// <summary>How widgets show their state: colors laid over the target graphic. Shared by all widgets that look alike.</summary>
public sealed record SelectableLook
{
    public static SelectableLook Default { get; } = new();

    public Color Hovered { get; init; } = new(1f, 1f, 1f, 0.08f);
    public Color Pressed { get; init; } = new(0f, 0f, 0f, 0.18f);

    /// <summary>Opacity of the widget and everything on it while it can't be used.</summary>
    public float DisabledOpacity { get; init; } = 0.4f;

    public float FadeSeconds { get; init; } = 0.1f;
}
