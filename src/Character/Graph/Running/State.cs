using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>
/// State of a character that runs a graph: its current nodes, its variables, and what it knows about its target. <see cref="Update"/> shows
/// the order of the steps in a frame.
/// </summary>
public sealed partial class State
{
    /// <summary>Special ID: the start of a container.</summary>
    public const int EntryID = -1;

    /// <summary>Special ID: the node whose edges can be taken from everywhere in the container.</summary>
    public const int AnyID = -2;

    /// <summary>Special ID: an edge to it ends the container with a success.</summary>
    public const int ExitID = -3;

    /// <summary>Special ID: an edge to it ends the container with a failure.</summary>
    public const int FailID = -4;

    public LayerState[] Layers = [];
    public readonly Dictionary<int, Value> Values = [];
    public readonly Dictionary<int, Value[]> Arrays = [];

    /// <summary>Reused by actions that need a path.</summary>
    public readonly NavigationPath Path = new();

    public Brain? Brain { get; private set; }
    Actor? actor;
    public Actor? Actor => actor.Alive();
    public Animator? Animator { get; private set; }
    public SceneObject? Object => Actor?.SceneObject;

    /// <summary>How long the character has been alive, in seconds.</summary>
    public float TimeAlive { get; private set; }

    public Vector3 Position => Actor is { } living ? living.Transform.Position : default;

    bool isAlreadyMovingToANode;
    bool isDead = true;

    /// <summary>
    /// Replaces the graph, or stops it if <paramref name="brain"/> is null. If the new graph has the same number of layers, each layer that
    /// still contains its current node stays in it.
    /// </summary>
    public void Setup(Brain? brain, Actor? actor)
    {
        this.actor = actor;
        Animator = actor.Alive()?.GetComponentInChildren<Animator>();
        if (brain is not null && Layers.Length != brain.Layers.Length)
        {
            for (var i = 0; i < Layers.Length; i++)
                Leave(i);
            Layers = [.. brain.Layers.Select(static _ => new LayerState())];
        }
        else if (brain is not null)
            for (var i = 0; i < Layers.Length; i++)
                if (Layers[i].CurrentNode == 0 || !brain.Layers[i].ContainsAction(Layers[i].CurrentNode))
                    Leave(i);
        Brain = brain;
    }

    void Leave(int layer, bool keepsEvents = false)
    {
        if (Layers[layer].CurrentNode > 0)
            Brain?.GetAction(Layers[layer].CurrentNode)?.Escape(this, layer, Layers[layer].CurrentNode);
        Layers[layer].Reset(keepsEvents);
    }

    /// <summary>Call this once per frame.</summary>
    public void Update()
    {
        if (Brain is null || !FollowLifeAndDeath())
            return;
        Perceive();
        for (var i = Layers.Length - 1; i >= 0; i--)
            if (UpdateLayer(i))
                break;
        TargetSenderLastFrame = TargetSenderThisFrame;
        TargetSenderThisFrame = null;
    }

    /// <summary>Returns false while the graph is stopped because the character is dead.</summary>
    bool FollowLifeAndDeath()
    {
        if (Actor is not { } character)
            return true;
        if (!character.IsAlive)
        {
            isDead = true;
            if (!Brain!.StopOnDeath)
                return true;
            TimeAlive = 0f;
            return false;
        }
        if (!isDead)
            return true;
        isDead = false;
        if (Brain!.ContinueOnResurrection)
            return true;
        ForgetTarget();
        for (var i = 0; i < Layers.Length; i++)
            Leave(i, keepsEvents: true);
        return true;
    }

    /// <summary>Returns 0 if the layer isn't in any node.</summary>
    public int GetCurrentNode(int layer) => layer >= 0 && layer < Layers.Length ? Layers[layer].CurrentNode : 0;
}
