using Nimbo;

namespace ZarnServices;

/// <summary>Arguments of the game's scripts, with the names that the game uses.</summary>
sealed class ScriptArguments
{
    public string playFabId { get; set; } = "";
    public string carItemID { get; set; } = "";

    /// <summary>"m" or "f".</summary>
    public string genStr { get; set; } = "";

    /// <summary>Time in which the player completed the story, in seconds.</summary>
    public int sttm { get; set; }

    /// <summary>Catalog item of a part's next level.</summary>
    public string partLevel { get; set; } = "";

    public string currency { get; set; } = "";

    /// <summary>Price that the player has seen.</summary>
    public int price { get; set; }

    /// <summary>IDs of the players whose bans are requested.</summary>
    public string[] players { get; set; } = [];

    /// <summary>A chat message.</summary>
    public string text { get; set; } = "";

    public Earning? earning { get; set; }

    /// <summary>Time since the player got the earning, in seconds. Older games don't send it.</summary>
    public int secondsAgo { get; set; }
}
