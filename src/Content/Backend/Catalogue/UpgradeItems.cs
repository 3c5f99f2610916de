using Nimbo;

namespace ZarnContent;

/// <summary>
/// The levels of a car's engine, tyres, exhaust, gearbox and nitro, and the resources that they take. What a level
/// gives is written for the last one; those before give their share.
/// </summary>
static class UpgradeItems
{
    public const int HighestLevel = 5;

    /// <summary>By short name; a resource is called by it, its stage and its slot: "eng21".</summary>
    static readonly (string Key, string Name, string[] Resources, float Power, float Torque, float Handling, float Nitro)[] Parts =
    [
        ("eng", "Engine", ["Piston", "Camshaft", "Crankshaft", "Cylinder Head"], 0.15f, 0.1f, 0f, 0f),
        ("tr", "Tyres", ["Rubber", "Cord", "Belt", "Valve"], 0f, 0.02f, 0.15f, 0f),
        ("exh", "Exhaust", ["Pipe", "Manifold", "Silencer", "Catalyst"], 0.08f, 0.05f, 0f, 0f),
        ("gr", "Gearbox", ["Cog", "Clutch", "Shaft", "Synchro Ring"], 0.02f, 0.12f, 0.04f, 0f),
        ("nr", "Nitro", ["Nozzle", "Hose", "Solenoid", "Bottle"], 0f, 0f, 0f, 1f),
    ];

    /// <summary>How many slots the resources of each stage have; the first stage is 2.</summary>
    public static readonly int[] SlotsOfStage = [2, 2, 2, 3, 4];
    const int FirstStage = 2;

    // For the step to each level: cash in won races of the car's class, and gold for having it at once.
    static readonly float[] Cash = [0.2f, 0.35f, 0.55f, 0.8f, 1.2f];
    static readonly uint[] Gold = [20, 40, 70, 110, 160];
    static readonly uint[] ResourceCash = [150, 300, 600, 1100, 2000];

    public static IEnumerable<string> ResourceCategories => Parts.Select(part => "res_" + part.Key);
    public static IEnumerable<string> Keys => Parts.Select(part => part.Key);

    public static IEnumerable<CatalogItem> MakeLevels(CarFigures car) =>
        from part in Parts
        from level in Enumerable.Range(0, HighestLevel + 1)
        select CatalogEntry.WithData($"{part.Key}_{level}_{car.Id}", $"{part.Name} Level {level + 1}", "upgrade", level == 0 ? ""
            : NeedsOf(part.Key, level),
            level == 0 ? [] : new() { ["CR"] = car.Tier.PartOfWin(Cash[level - 1]), ["GD"] = Gold[level - 1] },
            new UpgradeData
            {
                powerMP = 1f + part.Power * level / HighestLevel,
                acceMP = 1f + part.Torque * level / HighestLevel,
                handlingMP = 1f + part.Handling * level / HighestLevel,
                nitroMP = 1f + part.Nitro * level / HighestLevel,
                ppMP = 1f,
                sellPriceMP = 1f + 0.02f * level,
                upgradePrice = level == 0 ? 0 : (int)car.Tier.PartOfWin(Cash[level - 1]),
                instantPrice = level == 0 ? 0 : (int)Gold[level - 1],
            });

    /// <summary>"x3_2_1_eng21,x2_2_2_eng22": a level takes the resources of its stage, most of the simplest.</summary>
    static string NeedsOf(string part, int level)
    {
        var (stage, slots) = (FirstStage + level - 1, SlotsOfStage[level - 1]);
        return string.Join(',', Enumerable.Range(1, slots).Select(slot => $"x{slots - slot + 2}_{stage}_{slot}_{part}{stage}{slot}"));
    }

    public static IEnumerable<CatalogItem> MakeResources() =>
        from part in Parts
        from row in Enumerable.Range(0, SlotsOfStage.Length)
        from slot in Enumerable.Range(1, SlotsOfStage[row])
        let stage = FirstStage + row
        select CatalogEntry.Thing($"{part.Key}{stage}{slot}", $"{part.Resources[slot - 1]} {stage - 1}", "res_" + part.Key,
            $"{stage}_{slot}", ResourceCash[row]);
}
