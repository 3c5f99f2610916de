namespace ZarnWorld;

/// <summary>Cut and colors of a shirt or jacket.</summary>
sealed record TopStyle(Dye Main, Dye Trim)
{
    /// <summary>Height of the lower edge above the floor, in meters.</summary>
    public float Hem { get; init; } = 0.930f;

    /// <summary>Length of the sleeves as a share of the arm: 0 is sleeveless, 1 reaches the hand.</summary>
    public float Sleeve { get; init; } = 0.34f;

    /// <summary>Gap between cloth and body, in meters.</summary>
    public float Gap { get; init; } = 0.010f;

    /// <summary>Height of the collar's edge above the floor, in meters. A low one makes a neckline.</summary>
    public float Collar { get; init; } = 1.490f;

    /// <summary>Half the width of the gap in front, in meters; 0 for a closed top.</summary>
    public float OpenFront { get; init; }

    /// <summary>Color of the shirt that shows through an open front.</summary>
    public Dye Below { get; init; } = Dye.Cloth("#DADBDD");

    public bool HasHood { get; init; }

    /// <summary>Whether the hem and cuffs have knitted bands.</summary>
    public bool HasBands { get; init; }

    public Dye? ChestStripe { get; init; }
    public Dye? SleeveStripe { get; init; }

    /// <summary>Color of a tie, if there is one.</summary>
    public Dye? Tie { get; init; }

    /// <summary>Whether there are flaps on two chest pockets, and epaulets.</summary>
    public bool HasPocketFlaps { get; init; }

    /// <summary>Color of two reflective bands around the trunk, if there are any.</summary>
    public Dye? Reflectors { get; init; }

    /// <summary>Whether the sleeves have the trim's color.</summary>
    public bool HasTrimSleeves { get; init; }
}
