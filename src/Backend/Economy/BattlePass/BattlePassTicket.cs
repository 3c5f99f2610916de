namespace Nimbo;

/// <summary>What a ticket opens, and what a player has opened.</summary>
public class BattlePassInstanceAccess
{
    public float ExpMultiply;
    public bool PremiumAccess;
    public bool ExtraLevelAccess;
    public bool BankAccess;
    public bool TasksAccess;
    public bool DisableTimeLimit;
}

public sealed class BattlePassTicket : BattlePassInstanceAccess
{
    public const string CatalogPrefix = "nimbobp.";

    public string ID = "";
    public string BattlePassID = "";
    public string DisplayName = "";
    public string Description = "";
    public bool OverrideExpMultiply;
    public bool SkipLevel;
    public int SkipLevelCount;
    public NimboPrice? Price;
    public NimboPurchaseType PurchaseType;

    /// <summary>Its id in the catalogue "NimboBattlePass".</summary>
    public string GetCatalogID() => CatalogPrefix + BattlePassID + "." + ID;
}
