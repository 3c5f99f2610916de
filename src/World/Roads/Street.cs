namespace ZarnWorld;

/// <summary>Cross section of a kind of street, in meters.</summary>
/// <param name="Width">Width of the roadway.</param>
/// <param name="SidewalkWidth">Width of the sidewalk on each side.</param>
/// <param name="Corner">Radius of the curb at the corner with another street.</param>
public sealed record StreetKind(string Name, float Width, float SidewalkWidth, float Corner)
{
    public static readonly StreetKind Lane = new("lane", 6f, 1.7f, 2.5f);
    public static readonly StreetKind Street = new("street", 10f, 3.2f, 7f);
    public static readonly StreetKind Avenue = new("avenue", 16f, 4.6f, 9f);
    public static readonly StreetKind Highway = new("motorway", 17f, 0f, 14f);

    public float Half => Width / 2f;

    /// <summary>Distance from the center to where buildings may begin.</summary>
    public float ToFronts => Half + SidewalkWidth;

    public bool IsHighway => SidewalkWidth == 0f;
}

/// <summary>A straight street between two nodes of a <see cref="StreetNet"/>.</summary>
public sealed record Street(int From, int To, StreetKind Kind)
{
    /// <summary>Whether the street is a bridge, with only air and water below it.</summary>
    public bool IsBridge { get; init; }

    public int Other(int node) => node == From ? To : From;
}
