using System.Numerics;
using ZarnCharacter.Graph;

namespace ZarnCharacter.Tests.Graph;

/// <summary>A character on the test ground with a graph of one layer, and shorthand methods to build the graph.</summary>
sealed class GraphTest : IDisposable
{
    public readonly TestGround Ground = new();
    public readonly Brain Brain = new() { SetVisibleTargetIfNone = false };

    public GraphTest() => Brain.AddLayer("Body");

    public AIController Controller { get; private set; } = null!;
    public State State => Controller.State;
    public string Node => Brain.GetAction(State.GetCurrentNode(0))?.Name ?? "";

    public void Dispose() => Ground.Dispose();

    /// <summary>Adds a node. The first one is the layer's entry.</summary>
    public int Add(string name, BaseAction action, int layer = 0, int parent = 0)
    {
        var id = Brain.AddAction(layer, parent, action);
        Brain.GetAction(id)!.Name = name;
        var init = Brain.GetNodeTrigger(Brain.GetEntry(layer, parent)!.Init)!;
        if (init.Target == 0)
            init.Target = id;
        return id;
    }

    /// <summary>Adds an edge that leaves a node, or the layer's any-node if <paramref name="from"/> is 0.</summary>
    public NodeTrigger Edge(int from, int to, int edge)
    {
        (from == 0 ? Brain.Layers[0].Any : Brain.GetAction(from)!).AddTrigger(edge);
        Brain.GetNodeTrigger(edge)!.Target = to;
        return Brain.GetNodeTrigger(edge)!;
    }

    public void OnSuccess(int from, int to) => Brain.GetNodeTrigger(Brain.GetAction(from)!.SuccessTrigger)!.Target = to;

    public void OnFailure(int from, int to) => Brain.GetNodeTrigger(Brain.GetAction(from)!.FailureTrigger)!.Target = to;

    public void Start()
    {
        Controller = Ground.Motor.SceneObject.AddComponent<AIController>(controller => controller.Brain = Brain);
        Ground.Frame();
    }

    public static AIController AddOther(string name, Vector3 position, int side, Brain? brain = null) =>
        TestGround.Add(name, position, side).SceneObject.AddComponent<AIController>(controller => controller.Brain = brain);
}
