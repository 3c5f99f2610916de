namespace ZarnServices;

/// <summary>What the game sends to its scripts, named as it sends it.</summary>
sealed class ScriptArguments
{
    public string playFabId { get; set; } = "";
    public string carItemID { get; set; } = "";
    /// <summary>"m" or "f".</summary>
    public string genStr { get; set; } = "";
    /// <summary>A time in the story, seconds.</summary>
    public int sttm { get; set; }
}
