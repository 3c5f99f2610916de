namespace ZarnWorld;

/// <summary>How a shirt or jacket is cut, and its colours.</summary>
sealed record TopStyle(Dye Main, Dye Trim)
{
    /// <summary>Metres above the floor.</summary>
    public float Hem { get; init; } = 0.930f;

    /// <summary>Along the arm, shoulder to wrist: 0 has no sleeves, 1 ends at the hand.</summary>
    public float Sleeve { get; init; } = 0.34f;

    /// <summary>Metres off the body.</summary>
    public float Loose { get; init; } = 0.010f;

    /// <summary>Height of the collar's edge; a low one is a neckline.</summary>
    public float Collar { get; init; } = 1.490f;

    /// <summary>Half of the gap in front that shows what is below; 0 for a closed one.</summary>
    public float OpenFront { get; init; }

    /// <summary>The shirt in that gap.</summary>
    public Dye Below { get; init; } = Dye.Cloth("#DADBDD");
    public bool HasHood { get; init; }

    /// <summary>Knitted bands at hem and cuffs.</summary>
    public bool HasBands { get; init; }
    public Dye? ChestStripe { get; init; }
    public Dye? SleeveStripe { get; init; }

    /// <summary>Down the front, from the collar.</summary>
    public Dye? Tie { get; init; }

    /// <summary>Flaps of two pockets on the chest, and bands on the shoulders.</summary>
    public bool HasFlaps { get; init; }

    /// <summary>Two bands around the trunk that shine in headlights.</summary>
    public Dye? Reflectors { get; init; }

    /// <summary>The sleeves in the trim's colour.</summary>
    public bool HasOtherSleeves { get; init; }
}
