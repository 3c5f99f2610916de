namespace Nimbo;

public enum ItemType
{
    ITEMS,
    PACKS,
    LOOT_BOXES,
}

/// <summary>Base class for the custom data of catalog items.</summary>
public class NimboItemCustomData : NimboBaseCustomData
{
    public bool IsEquippable;
    public bool IsConsumable;
    public bool IsStackable;
    public bool IsTradable;
    public bool IsRecipe;
    public ItemType ItemType;
}

public sealed class NimboDefaultData : NimboItemCustomData;

public abstract class NimboRecipeCustomData : NimboBaseCustomData;

public abstract class NimboUpgradeItemCustomData : NimboBaseCustomData;

/// <summary>A car's base values.</summary>
public sealed class CarData : NimboItemCustomData
{
    public int level;
    public int nitro;
    public int power;
    public int handling;
    public int acce;

    /// <summary>Performance rating without upgrades.</summary>
    public int ppBase;

    /// <summary>Class letter, such as "A".</summary>
    public string cls = "";

    public int sellPrice;
}

/// <summary>One upgrade level of a part: its prices, and its multipliers for the values of a car.</summary>
public sealed class UpgradeData : NimboItemCustomData
{
    public float nitroMP;
    public float powerMP;
    public float handlingMP;
    public float acceMP;

    /// <summary>Multiplier for the duration of a gear change.</summary>
    public float shiftTimeMP = 1f;

    public float ppMP;
    public float sellPriceMP;
    public int upgradePrice;
    public int instantPrice;
}
