namespace ZarnStudios;

/// <summary>A part of a car that can be raised from level to level.</summary>
/// <param name="Category">As pages and events name it.</param>
/// <param name="Prefix">Begins the ids of the catalogue's items that describe its levels.</param>
/// <param name="Points">What a level adds to the car's rating.</param>
public sealed record UpgradePart(string Category, string Prefix, int Points, Func<TitleDataManager, string> Stored)
{
    public const int HighestLevel = 5;

    public static readonly UpgradePart[] All =
    [
        new("engine", "eng_", 25, static save => save.currentENGLVL),
        new("tires", "tr_", 15, static save => save.currentTIRELVL),
        new("exh", "exh_", 10, static save => save.currentEXHLVL),
        new("gearbox", "gr_", 15, static save => save.currentGEARBOXLVL),
        new("nitro", "nr_", 15, static save => save.currentNITROLVL),
    ];

    /// <summary>Of the car that was loaded last; a text that is no number counts as the first level.</summary>
    public int LevelOf(TitleDataManager save) => int.TryParse(Stored(save), out var level) ? Math.Clamp(level, 0, HighestLevel) : 0;

    /// <summary>Sells the resources that its levels take.</summary>
    public string StoreID => "workshop_" + Prefix.TrimEnd('_');

    public string ItemOf(int level, string carItemID) => $"{Prefix}{level}_{carItemID}";
}
