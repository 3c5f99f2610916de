namespace ZarnWorld;

/// <summary>What a land is like away from its roads: green hills unless told otherwise.</summary>
public sealed record Landscape
{
    /// <summary>Height of the hills, metres.</summary>
    public float Hilliness { get; init; } = 16f;

    /// <summary>Metres at x and z that the hills lie on: a mountain, the terraces of a pit.</summary>
    public Func<float, float, float>? Shape { get; init; }

    /// <summary>Where given, how far the ground may depart from its shape, metres: little where streets lie on it.</summary>
    public Func<float, float, float>? Precision { get; init; }

    /// <summary>How far a road bends the land, metres from its edge; little where it clings to a slope.</summary>
    public float RoadReach { get; init; } = 70f;

    /// <summary>What wheels run on.</summary>
    public Ground Cover { get; init; } = Ground.Grass;

    /// <summary>The colour of the ground, and of its steep places.</summary>
    public Color Color { get; init; } = GroundMaterials.Grass;
    public Color? SteepColor { get; init; }

    /// <summary>Where given, the ground's colour at x and z, in place of the one above.</summary>
    public Func<float, float, Color>? ColorAt { get; init; }

    /// <summary>Colours of the layers that show in steep places, from the height 0 upwards, and how thick each is, metres.</summary>
    public Color[] Layers { get; init; } = [];
    public float LayerHeight { get; init; } = 11f;

    /// <summary>Above this height lies snow, metres; far away only higher up, so that mountains keep their rock.</summary>
    public float SnowLine { get; init; } = float.PositiveInfinity;

    /// <summary>Height of the mountains at the end of the view, metres, and their colour.</summary>
    public float Mountains { get; init; } = 190f;

    /// <summary>Where given, their share at x and z: none where the view goes out to sea.</summary>
    public Func<float, float, float>? MountainsAt { get; init; }
    public Color FarColor { get; init; } = new(0.28f, 0.36f, 0.2f);
}
