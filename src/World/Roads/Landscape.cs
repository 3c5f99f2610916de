namespace ZarnWorld;

/// <summary>Look and shape of the land away from its roads. Green hills by default.</summary>
public sealed record Landscape
{
    /// <summary>Height of the hills, in meters.</summary>
    public float Hilliness { get; init; } = 16f;

    /// <summary>Height of the land at x and z without its hills, in meters: a mountain, or the terraces of a pit.</summary>
    public Func<float, float, float>? Shape { get; init; }

    /// <summary>If set, how far the ground may deviate from its shape at x and z, in meters. Small where streets lie on it.</summary>
    public Func<float, float, float>? Precision { get; init; }

    /// <summary>
    /// Distance over which the land blends from a road's height into its own, in meters. Small where the road clings to a slope.
    /// </summary>
    public float RoadReach { get; init; } = 70f;

    /// <summary>Type of ground that wheels run on.</summary>
    public Ground Cover { get; init; } = Ground.Grass;

    /// <summary>Color of the ground.</summary>
    public Color Color { get; init; } = GroundMaterials.Grass;

    /// <summary>Color of steep slopes. If null, they have the color of the ground.</summary>
    public Color? SteepColor { get; init; }

    /// <summary>If set, the ground's color at x and z, instead of <see cref="Color"/>.</summary>
    public Func<float, float, Color>? ColorAt { get; init; }

    /// <summary>Colors of the rock layers that show on steep slopes, from height 0 upward. They replace <see cref="SteepColor"/>.</summary>
    public Color[] Layers { get; init; } = [];

    /// <summary>Thickness of each layer, in meters.</summary>
    public float LayerHeight { get; init; } = 11f;

    /// <summary>
    /// Height above which snow lies, in meters. The snow line rises toward the horizon, so that distant mountains still show rock.
    /// </summary>
    public float SnowLine { get; init; } = float.PositiveInfinity;

    /// <summary>Height of the mountains on the horizon, in meters.</summary>
    public float MountainHeight { get; init; } = 190f;

    /// <summary>If set, the multiplier for the height of the mountains at x and z: 0 where the view is open to the sea.</summary>
    public Func<float, float, float>? MountainFactorAt { get; init; }

    /// <summary>Color of the mountains on the horizon.</summary>
    public Color MountainColor { get; init; } = new(0.28f, 0.36f, 0.2f);
}
