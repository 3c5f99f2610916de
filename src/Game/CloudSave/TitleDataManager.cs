namespace ZarnStudios;

/// <summary>What the player's account keeps of his cars, his looks and his progress.</summary>
public partial class TitleDataManager : Component
{
    public static TitleDataManager? Instance;

    /// <summary>False while an operation runs whose effect others wait for.</summary>
    public bool titleDataCompleted = true;
    /// <summary>Item ids as last saved or loaded.</summary>
    public string currentCharGen = "0", currentCharSkin = "0", currentCharHair = "0", currentCharDress = "0", currentCharPants = "0",
        currentCharShoe = "0", currentCharSock = "0", currentCharMask = "0", currentCharEar = "0";
    /// <summary>"m" or "f".</summary>
    public string genStr = "";

    protected override void OnCreated() => Instance = this;

    /// <summary>Reads whether a player chose the man or the woman.</summary>
    public virtual void GetAllOnlineGenData(string targetPlayFabId, Guid _matchId, uint _netID) { }

    /// <summary>Null when it couldn't be read.</summary>
    public virtual void GetAllUnlockedRaceDiff(Action<string[]?> onComplete) => onComplete(["0_unlocked"]);
    public virtual void GetAllUnlockedStoryDiff(Action<string[]?> onComplete) => onComplete(["1_e"]);
    public virtual void GetUnlockedPark(Action<string?> onComplete) => onComplete("0");
}
