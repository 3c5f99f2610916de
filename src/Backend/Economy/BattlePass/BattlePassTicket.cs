namespace Nimbo;

/// <summary>The access that a ticket grants, or that a player has.</summary>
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

    /// <summary>Returns the ticket's ID in the catalog "NimboBattlePass".</summary>
    public string GetCatalogID() => CatalogPrefix + BattlePassID + "." + ID;
}
