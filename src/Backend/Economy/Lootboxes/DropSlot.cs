namespace Nimbo;

public enum DropBehavior
{
    ALWAYS,
    BY_CHANGE,
}

public enum SlotDropType
{
    ITEM,
    CURRENCY,
}

public enum CurrencyDropType
{
    MIN_MAX_VALUE,
    VALUE_DROP_CHANCE,
}

public enum LootboxSolution
{
    PLAYFAB,
    NIMBO_CUSTOM,
}

public sealed class DropSlot
{
    public DropBehavior DropBehavior;
    public SlotDropType SlotDropType;

    /// <summary>Probability of a BY_CHANGE slot, 0 to 1.</summary>
    public float DropChance;

    public List<DropItem>? ItemsToDrop;
    public List<DropCurrency>? CurrenciesToDrop;

    public void AddItem(DropItem item) => (ItemsToDrop ??= []).Add(item);

    public void RemoveItem(DropItem item) => ItemsToDrop?.Remove(item);

    public void AddCurrency(DropCurrency currency) => (CurrenciesToDrop ??= []).Add(currency);

    public void RemoveCurrency(DropCurrency currency) => CurrenciesToDrop?.Remove(currency);
}

public sealed class DropItem
{
    public string ItemID = "";
    public int Weight;
}

public sealed class DropCurrency
{
    public CurrencyDropType DropType;
    public string CurrencyCode = "";

    /// <summary>Amounts and their weights, for VALUE_DROP_CHANCE.</summary>
    public List<CurrencyDropSlot>? DropTable;

    // For MIN_MAX_VALUE.
    public int Min;
    public int Max;

    /// <summary>Adds an amount unless the table already contains it.</summary>
    public void AddToTable(int value)
    {
        DropTable ??= [];
        if (!DropTable.Exists(slot => slot.Amount == value))
            DropTable.Add(new() { Weight = 1, Amount = value });
    }

    public void RemoveFromTable(int value)
    {
        if (DropTable?.Find(slot => slot.Amount == value) is { } slot)
            DropTable.Remove(slot);
    }
}

public sealed class CurrencyDropSlot
{
    public int Weight;
    public int Amount;
}
