using System.Text.Json.Serialization;

namespace Nimbo;

/// <summary>
/// All that play has earned in one moment, as at the end of a drive. It goes out in one call, and the service does it once, however
/// often it is sent.
/// </summary>
public sealed class Earning
{
    /// <summary>The service keeps it.</summary>
    public string Id = Guid.NewGuid().ToString("N");

    /// <summary>The profile that it belongs to.</summary>
    public string Player = "";

    /// <summary>The cash of the earning with this id, for a second time.</summary>
    public bool IsDoubled;

    /// <summary>Before boosters.</summary>
    public List<EarnedThing> Things = [];
    public List<OpenedStage> Opened = [];

    /// <summary>Points for tasks, and other numbers that grow with what was played.</summary>
    public Dictionary<string, int> Points = [];

    /// <summary>What it has become; null until the service has taken it.</summary>
    [JsonIgnore]
    public EarningAnswer? Answer { get; internal set; }

    /// <summary>A page has shown, or shows, what was really paid.</summary>
    [JsonIgnore]
    public bool IsTold { get; set; }

    /// <summary>The service couldn't be reached, or took nothing more at the time.</summary>
    [JsonIgnore]
    public bool IsDelayed { get; internal set; }

    /// <summary>What was paid, or else is promised.</summary>
    [JsonIgnore]
    public IReadOnlyList<EarnedThing> Sums => Answer?.Things ?? Things;

    public bool IsSameAs(Earning other) => Id == other.Id && IsDoubled == other.IsDoubled;
}

/// <summary>Money by its code, experience as <see cref="Experience"/>, else an item's id.</summary>
public sealed class EarnedThing
{
    public const string Experience = "XP";

    public string Type = "";
    public int Count;

    /// <summary>What boosters and events have made of it; already in the count.</summary>
    public float Factor = 1f;
}

/// <summary>What the service has made of an earning.</summary>
public sealed class EarningAnswer
{
    /// <summary>In the order in which they were earned.</summary>
    public List<EarnedThing> Things = [];

    /// <summary>Where it brought experience; an answer that is given again names no new level.</summary>
    public FunctionAddExpirienceResult? Level;
    public List<ItemInstance> Instances = [];
}
