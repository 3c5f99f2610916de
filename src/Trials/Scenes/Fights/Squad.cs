using System.Numerics;

namespace ZarnTrials;

/// <summary>The fighters of a trial, each on patrol, with a readout of what they know.</summary>
sealed class Squad : Component
{
    static readonly (string Name, FighterDesign[] Group)[] levels =
    [
        ("Easy", AllFighters.PoliceEasy),
        ("Medium", AllFighters.PoliceMedium),
        ("Hard", AllFighters.PoliceHard),
    ];

    [Authored]
    public Waypoint[][] Rounds = null!;

    [Runtime]
    readonly List<FighterBrain> brains = [];

    [Runtime]
    int level;

    /// <summary>Whether the readout is hidden.</summary>
    public bool IsQuiet;

    public IReadOnlyList<FighterBrain> Brains => brains;

    protected override void OnStart()
    {
        Choose(0);
        var figures = Game.Current.NamedValues;
        figures.Offer("alive", this, () => brains.Count(static one => one.Actor.IsAlive));
        figures.Offer("seen", this, () => brains.Count(static one => one.CanSeeTheThreat));
        figures.Offer("alerted", this, () => brains.Count(static one => one.Actor.IsAlive && one.IsAlerted));
        figures.Offer("searching", this, () => brains.Count(static one => one.State == FighterState.search));
        figures.Offer("onRounds", this, () => brains.Count(static one => one.State == FighterState.patrol));
        figures.Offer("samePlaces", this, () => SharedSearchPlaces);
    }

    public void Choose(int next)
    {
        level = next;
        Clear();
        var group = levels[level].Group;
        for (var i = 0; i < group.Length; i++)
            Add(group[i], Rounds[i % Rounds.Length], heading: 0f);
    }

    /// <summary>Replaces the squad with a single fighter who stands still.</summary>
    public void Post(Vector3 position, float heading)
    {
        Clear();
        Add(levels[level].Group[0], [], heading, position);
    }

    void Clear()
    {
        foreach (var old in brains)
            Destroy(old.SceneObject);
        brains.Clear();
    }

    void Add(FighterDesign design, Waypoint[] round, float heading, Vector3? position = null)
    {
        var figure = SceneObject.Instantiate(
            AllFighters.Template(design),
            position ?? round[0].Position,
            Rotations.FromEuler(0f, heading, 0f)
        );
        figure.AddComponent<Waypoints>(w => w.Points = round);
        figure.SetActive(true);
        brains.Add(figure.GetComponent<FighterBrain>()!);
    }

    /// <summary>Number of pairs of fighters who search the same place.</summary>
    int SharedSearchPlaces
    {
        get
        {
            const float same = 0.5f;
            var positions = brains.Select(static one => one.GetComponent<AISearch>()?.Point?.Position).OfType<Vector3>().ToList();
            return positions.Select((position, i) => positions.Take(i).Count(other => Vector3.Distance(position, other) < same)).Sum();
        }
    }

    public string Read() =>
        IsQuiet
            ? ""
            : $"{levels[level].Name}\n"
                + string.Join("\n", brains.Where(static one => one).Select(static (one, i) => $"{i + 1}  {Describe(one)}"));

    static string Describe(FighterBrain one)
    {
        if (!one.Actor.IsAlive)
            return "down";
        if (one.CanSeeTheThreat)
            return $"{one.State}  sees him";
        if (one.Threat)
            return $"{one.State}  lost him {one.ThreatAge:0} s ago";
        return $"{one.State}";
    }
}
