namespace Nimbo;

public enum ItemType
{
    ITEMS,
    PACKS,
    LOOT_BOXES,
}

/// <summary>Base of the custom data of catalogue items.</summary>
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

/// <summary>One upgrade level of a part: its prices, and the factors that it applies to a car's values.</summary>
public sealed class UpgradeData : NimboItemCustomData
{
    public float nitroMP;
    public float powerMP;
    public float handlingMP;
    public float acceMP;

    /// <summary>Factor of the time that a gear change takes.</summary>
    public float shiftTimeMP = 1f;

    public float ppMP;
    public float sellPriceMP;
    public int upgradePrice;
    public int instantPrice;
}
