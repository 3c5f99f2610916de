using System.Text.Json.Serialization;

namespace Nimbo;

/// <summary>
/// Everything that the player has earned at one moment, such as at the end of a drive. It is sent in a single call, and the service applies
/// it only once, however often it's sent.
/// </summary>
public sealed class Earning
{
    /// <summary>Lets the service recognize an earning that is sent again.</summary>
    public string Id = Guid.NewGuid().ToString("N");

    /// <summary>ID of the profile that has earned this.</summary>
    public string Player = "";

    /// <summary>Whether this is the second payment of an earlier earning's cash. Both have the same ID.</summary>
    public bool IsDoubled;

    /// <summary>Amounts before boosters.</summary>
    public List<EarnedThing> Things = [];

    /// <summary>Time by this computer's clock. Null if an older version of the game has stored the earning.</summary>
    public DateTime? EarnedAt;

    public List<OpenedStage> Opened = [];

    /// <summary>Points to add, by the ID of a task or another counter.</summary>
    public Dictionary<string, int> Points = [];

    /// <summary>The service's response. Null until it has accepted the earning.</summary>
    [JsonIgnore]
    public EarningAnswer? Answer { get; internal set; }

    /// <summary>Whether the player has already been shown the amounts that were actually paid.</summary>
    [JsonIgnore]
    public bool IsTold { get; set; }

    /// <summary>Whether the payment is late, because the service responded slowly, couldn't be reached, or refused it at first.</summary>
    [JsonIgnore]
    public bool IsDelayed { get; internal set; }

    /// <summary>Why the service couldn't pay, for example because the disk is full. Null if it wasn't reached.</summary>
    [JsonIgnore]
    public ZarnKit.Phrase? Problem { get; internal set; }

    /// <summary>Amounts with the boosters that were active when the player earned them. Server events aren't included.</summary>
    [JsonIgnore]
    internal List<EarnedThing> Expected { get; } = [];

    /// <summary>The amounts that were paid, or those expected if there is no response yet.</summary>
    [JsonIgnore]
    public IReadOnlyList<EarnedThing> Sums => Answer?.Things ?? Expected;

    public bool IsSameAs(Earning other) => Id == other.Id && IsDoubled == other.IsDoubled;
}

/// <summary>An amount of money, experience or items. The type is a currency code, <see cref="Experience"/> or an item ID.</summary>
public sealed class EarnedThing
{
    public const string Experience = "XP";

    public string Type = "";
    public int Count;

    /// <summary>Multiplier from boosters and events, already included in the count.</summary>
    public float Factor = 1f;
}

/// <summary>The service's response to an earning.</summary>
public sealed class EarningAnswer
{
    /// <summary>In the order in which they were earned.</summary>
    public List<EarnedThing> Things = [];

    /// <summary>The level after adding the experience. If the response is repeated, it doesn't report a new level again.</summary>
    public FunctionAddExpirienceResult? Level;

    public List<ItemInstance> Instances = [];
}
