namespace ZarnWorld;

/// <summary>What a street looks like from side to side, metres.</summary>
/// <param name="Width">The width of the carriageway.</param>
/// <param name="Corner">Radius of the kerb where it meets another one.</param>
public sealed record StreetKind(string Name, float Width, float Pavement, float Corner)
{
    public static readonly StreetKind Lane = new("lane", 6f, 1.7f, 2.5f),
        Street = new("street", 10f, 3.2f, 7f),
        Avenue = new("avenue", 16f, 4.6f, 9f),
        Motorway = new("motorway", 17f, 0f, 14f);

    public float Half => Width / 2f;

    /// <summary>From the middle to where houses may begin.</summary>
    public float ToFronts => Half + Pavement;
    public bool IsMotorway => Pavement == 0f;
}

/// <summary>A straight street between two nodes of a net.</summary>
public sealed record Street(int From, int To, StreetKind Kind)
{
    /// <summary>There is nothing below it but air and water.</summary>
    public bool IsBridge { get; init; }

    public int Other(int node) => node == From ? To : From;
}
