namespace ZarnCharacter.Graph;

/// <summary>
/// A graph of what a character does and when, with what it perceives by itself. Many characters run the same one, and none changes it:
/// each has a <see cref="State"/> of its own.
/// </summary>
public sealed partial class Brain : DataAsset
{
    // ---- What it perceives without any node; times in seconds, distances in metres ----

    /// <summary>Looks where a hidden target was last seen.</summary>
    public bool TriggerInvestigation = true;

    /// <summary>How long after it has gone behind a cover, and after it has vanished in the open.</summary>
    public float CoverInvestigationTimer = 8f,
        UncoveredInvestigationTimer = 1f;
    public float CoverCheckRange = 2f;
    public bool HandleReceivedHits = true,
        SetAttackerAsTarget = true,
        SearchIfUnknownEnemies = true;
    public bool SetVisibleTargetIfNone = true,
        UnsetDeadTargets = true;
    public bool SetVeryCloseTargets = true;
    public float SetCloseTargetThreshold = 8f;
    public bool ReactToEnemySounds = true,
        HearSoundSetTargetIfCurrentInvisible = true,
        HearSoundSearchIfNoEnemies = true;
    public bool TriggerTargetTooClose = true;
    public float TargetTooCloseThreshold = 4f;
    public bool ReactToFriendTargets = true,
        SetFriendTargetIfNone = true,
        SetNewFriendTargetIfOwnInvisible = true;
    public bool UpdateFriendTargetIfSameAndVisible = true,
        TellFriendsAboutTarget = true;
    public float CommunicationDistance = 20f,
        CommunicateDelay = 1f;

    /// <summary>Notices only what it sees or hears.</summary>
    public bool OnlyVisibleDeath = true,
        OnlyVisibleResurrection = true,
        OnlyVisibleSpawn = true;

    /// <summary>Tells friend, enemy and itself apart.</summary>
    public bool GenerateSpecificDeathEvents = true,
        GenerateSpecificResurrectionEvents = true,
        GenerateSpecificSpawnEvents = true;
    public bool StopOnDeath = true,
        ContinueOnResurrection = true;
    public bool SearchIfFindDeathWithNoTarget = true;

    // ---- The graph: everything has a number of its own, which is never used again ----

    /// <summary>They are updated from the last to the first.</summary>
    public Layer[] Layers = [];
    public readonly Dictionary<int, ActionNode> Actions = [];
    public readonly Dictionary<int, Variable> Variables = [];
    public readonly Dictionary<int, ExpressionNode> Expressions = [];
    public readonly Dictionary<int, ExtensionNode> Extensions = [];
    public readonly Dictionary<int, CommentNode> Comments = [];
    public readonly Dictionary<int, Trigger> Triggers = [];
    public readonly Dictionary<int, NodeTrigger> NodeTriggers = [];

    /// <summary>The last number that was given out.</summary>
    internal int lastId;

    public ActionNode? GetAction(int id) => Actions.GetValueOrDefault(id);

    public Variable? GetVariable(int id) => Variables.GetValueOrDefault(id);

    public ExpressionNode? GetExpression(int id) => Expressions.GetValueOrDefault(id);

    public ExtensionNode? GetExtension(int id) => Extensions.GetValueOrDefault(id);

    public Trigger? GetTrigger(int id) => Triggers.GetValueOrDefault(id);

    public NodeTrigger? GetNodeTrigger(int id) => NodeTriggers.GetValueOrDefault(id);

    public Layer? GetLayer(int index) => index >= 0 && index < Layers.Length ? Layers[index] : null;

    /// <summary>The outermost node around one; 0 stays 0.</summary>
    public int GetRootActionId(int id) => GetRootActionIdTill(id, 0);

    /// <summary>The node around one that lies directly in a container; 0 when there is none.</summary>
    public int GetRootActionIdTill(int id, int till)
    {
        while (id != till && GetAction(id) is { } node)
        {
            if (node.Parent == till)
                return id;
            id = node.Parent;
        }
        return 0;
    }
}
