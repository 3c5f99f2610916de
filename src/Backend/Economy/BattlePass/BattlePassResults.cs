namespace Nimbo;

/// <summary>Requests the state of one pass, or of all passes if the ID is empty.</summary>
public sealed class NimboBattlePassProfileStateRequest
{
    public string SpecificID = "";
}

public sealed class NimboGetPlayerBattlePassStatesResult : NimboBaseResult
{
    public List<BattlePassUserInfo> States = [];
}

public sealed class NimboGetBattlePassFullInformationResult : NimboBaseResult
{
    public BattlePassUserInfo? ProfileState;
    public BattlePassInstance? Instance;

    public List<BattlePassLevelInfo> GetLevelTreeDetailList() => BattlePassLevelInfo.CreateAll(Instance, ProfileState);

    public List<BattlePassBankLevel> GetBankLevelTree() =>
        ProfileState is null ? [] : Instance?.GetBankLevels(ProfileState.PlayerLevel, ProfileState.BankAccess) ?? [];
}

public sealed class NimboGrantAwardToPlayerResult : NimboBaseResult
{
    public string BattlePassID = "";
    public GrantRewardResult? RecivedReward;
    public bool IsPremium;
}

public sealed class NimboResetBattlePassStateResult : NimboBaseResult
{
    public string BattlePassID = "";
}

public sealed class NimboGrantPremiumAccessResult : NimboBaseResult
{
    public string BattlePassID = "";
}

public class NimboGrantTicketResult : NimboBaseResult
{
    public string BattlePassID = "";
    public string BattlePassInstanceID = "";
    public string TicketID = "";
    public string TicketCatalogID = "";
    public BattlePassTicket? Ticket;
}

public class NimboPurchaseTicketResult : NimboGrantTicketResult
{
    public string PriceCode = "";
    public int PriceValue;
}

public sealed class NimboPurchaseTicketWithRMResult : NimboPurchaseTicketResult
{
    public string TransactionID = "";
}
