using System.Numerics;

namespace ZarnCharacter;

/// <summary>Follows a leader, or leads: who has no leader of his own.</summary>
public sealed partial class AIFormation : AIBase, ICharacterWalkListener
{
    public AIFormation? Leader;
    public FormationType Formation = FormationType.Free;

    /// <summary>Those in the formation fight also before they are attacked.</summary>
    public bool Aggressive = true;

    /// <summary>Share of his breath from which on he begins to run.</summary>
    public float RunStaminaFraction = 0.5f;

    /// <summary>Metres from which on he runs.</summary>
    public float MinRunDistance = 4f;

    /// <summary>Metres round the leader within which he fights.</summary>
    public float CombatDistance = 8f;
    public FreeRoamSettings FreeRoamInDanger = new() { MaxDistance = 4f },
        FreeRoamOutOfDanger = new();
    public LineFormationSettings Line = new();
    public SquareFormationSettings Square = new();

    [Runtime]
    readonly List<AIFormation> followers = [],
        registered = [];

    [Runtime]
    CharacterStamina? stamina;

    [Runtime]
    bool isRunning,
        hasThreat,
        isHeld,
        isInProcess;

    [Runtime]
    int position;

    [Runtime]
    Vector3 previousPlace,
        travel;

    public IReadOnlyList<AIFormation> Followers => followers;

    public AIFormation? GetFollower(int index) => index >= 0 && index < followers.Count ? followers[index] : null;

    /// <summary>By each follower, each frame; answers his place in the formation.</summary>
    public int Register(AIFormation follower)
    {
        registered.Add(follower);
        return registered.Count - 1;
    }

    protected override void OnStart() => (stamina, previousPlace) = (GetComponent<CharacterStamina>(), Transform.Position);

    // ---- Notices ----

    public void OnThreat(BaseActor enemy) => hasThreat = true;

    public void OnNoThreat() => hasThreat = false;

    public void OnStop() => isRunning = false;

    public void OnWalk() => isRunning = false;

    public void OnRun() => isRunning = true;

    public void OnSprint() => isRunning = true;

    public void OnHoldPosition(Vector3 place) => isHeld = true;

    public void OnStopHoldingPosition() => isHeld = false;

    public void OnFoundCover() => defends = hasThreat;

    // ---- What the leader is told, his followers do, too ----

    public void ToRegroupFormation()
    {
        isHeld = false;
        foreach (var follower in followers)
            follower.Message("ToRegroupFormation");
    }

    public void ToEnterProcess(bool isCombat)
    {
        isInProcess = true;
        foreach (var follower in followers)
            follower.Message("ToEnterProcess", isCombat);
    }

    public void ToExitProcess() => EndProcess("ToExitProcess");

    public void ToExitProcessAndMaintainPosition() => EndProcess("ToExitProcessAndMaintainPosition");

    void EndProcess(string message)
    {
        isInProcess = false;
        foreach (var follower in followers)
            follower.Message(message);
    }

    // ---- Each frame ----

    protected override void Think()
    {
        travel = (Transform.Position - previousPlace) with { Y = 0f };
        previousPlace = Transform.Position;
        LeaveTrack();
        followers.Clear();
        followers.AddRange(registered);
        registered.Clear();
        if (Leader is { IsDestroyed: false } leader)
        {
            position = leader.Register(this);
            Aggressive = leader.Aggressive;
            if (!isHeld && !isInProcess)
                Follow(leader);
        }
        if (Figure.Brain is FighterBrain brain)
            brain.ImmediateThreatReaction = Aggressive;
    }
}
