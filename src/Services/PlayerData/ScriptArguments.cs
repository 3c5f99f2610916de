using Nimbo;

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

    /// <summary>The catalogue's item of a part's next level, and what the player has seen it cost.</summary>
    public string partLevel { get; set; } = "";
    public string currency { get; set; } = "";
    public int price { get; set; }

    /// <summary>What a drive earned.</summary>
    public Earning? earning { get; set; }
}
