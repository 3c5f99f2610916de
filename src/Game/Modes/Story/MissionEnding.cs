namespace ZarnStudios;

/// <summary>What waits where the way out of a mission ends.</summary>
public enum MissionEnding
{
    /// <summary>Whoever has come so far on the road has got away.</summary>
    Road,

    /// <summary>A lorry takes his car in, and its door shuts behind him.</summary>
    Lorry,
}
