namespace Nimbo;

/// <summary>Where a player stands in a pass, as the backend works it out.</summary>
public sealed class BattlePassUserInfo : BattlePassInstanceAccess
{
    public string ProfileID = "";
    public string BattlePassID = "";
    public string InstanceID = "";
    public string BattlePassName = "";
    public bool IsActive;

    /// <summary>Index of the current level.</summary>
    public int PlayerLevel;
    public int PlayerExp;
    public int ExpOfCurrentLevel;
    public int ExpStep;
    public int RewardBadgeCount;

    /// <summary>Level indexes.</summary>
    public int[]? CollectedSimpleReward;
    public int[]? CollectedPremiumReward;

    /// <summary>Catalogue ids.</summary>
    public string[]? PurchasedTickets;
    public DateTime? EndDate;

    /// <summary>When the daily limit began to count.</summary>
    public DateTime? LimitStartDate;
    public string CustomDataClassName = "";
    public string CustomRawData = "";

    public T? GetCustomData<T>()
        where T : NimboBattlePassCustomData => CustomData.Read<T>(CustomRawData);
}

/// <summary>What the backend keeps of a player in one pass.</summary>
public sealed class BattlePassUserData : BattlePassInstanceAccess
{
    public string BattlePassID = "";
    public string InstanceID = "";
    public int CurrentExp;
    public List<int>? CollectedSimpleReward = [];
    public List<int>? CollectedPremiumReward = [];
    public List<string>? PurchasedTickets = [];
    public DateTime? LimitStartDate;

    public void AddExp(int value) => CurrentExp += value;

    public void AddPurchasedTicket(string ticketID)
    {
        if (PurchasedTickets?.Contains(ticketID) != true)
            (PurchasedTickets ??= []).Add(ticketID);
    }
}

public sealed class BattlePassData
{
    public List<BattlePassInstance> Instances = [];
}

public sealed class BattlePassUserStatesData
{
    public Dictionary<string, BattlePassUserData> States = [];
}
