using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>
/// What one character has in mind: where it is in each layer of its graph, the graph's variables, and what it knows of its target.
/// <see cref="Update"/> is the order of a frame.
/// </summary>
public sealed partial class State
{
    /// <summary>Where an edge can lead but to a node: the ends of the container.</summary>
    public const int EntryID = -1,
        AnyID = -2,
        ExitID = -3,
        FailID = -4;

    public LayerState[] Layers = [];
    public readonly Dictionary<int, Value> Values = [];
    public readonly Dictionary<int, Value[]> Arrays = [];

    /// <summary>For actions that ask for a way.</summary>
    public readonly NavigationPath Path = new();

    public Brain? Brain { get; private set; }
    Actor? actor;
    public Actor? Actor => actor.Alive();
    public Animator? Animator { get; private set; }
    public SceneObject? Object => Actor?.SceneObject;

    /// <summary>Seconds with this graph.</summary>
    public float TimeAlive { get; private set; }
    public Vector3 Position => Actor is { } living ? living.Transform.Position : default;

    bool isAlreadyMovingToANode;
    bool isDead = true;

    /// <summary>Runs a graph; layers whose node still belongs to them go on. Null runs none.</summary>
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

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (Brain is null || !FollowLifeAndDeath())
            return;
        Perceive();
        for (var i = Layers.Length - 1; i >= 0; i--)
            if (UpdateLayer(i))
                break;
        (TargetSenderLastFrame, TargetSenderThisFrame) = (TargetSenderThisFrame, null);
    }

    /// <summary>False while a dead one has nothing to think.</summary>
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

    /// <summary>0 where there is none.</summary>
    public int GetCurrentNode(int layer) => layer >= 0 && layer < Layers.Length ? Layers[layer].CurrentNode : 0;
}
