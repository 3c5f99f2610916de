namespace ZarnCharacter.Graph;

/// <summary>One of several graphs that run in parallel in a character. A layer is in one node at a time.</summary>
public sealed class Layer
{
    public string Name = "";

    /// <summary>Whether layers with a lower index are paused while a node of this layer is running.</summary>
    public bool IsFreezingLayersAbove;

    /// <summary>All nodes, including those in containers.</summary>
    public int[] Actions = [];

    public int[] Expressions = [];

    /// <summary>Expressions that store a value in each frame.</summary>
    public int[] GlobalSaves = [];

    public int[] Comments = [];
    public EntryNode Entry = new() { EditorPosition = new(0f, -100f) };

    /// <summary>Node whose edges can be taken from every node in the layer.</summary>
    public TriggeredNode Any = new() { EditorPosition = new(0f, -200f) };

    public bool ContainsAction(int id) => Actions.Contains(id);

    public void AddAction(int id) => Actions = [.. Actions, id];

    public void RemoveAction(int id) => Actions = [.. Actions.Where(one => one != id)];

    public bool ContainsComment(int id) => Comments.Contains(id);

    public void AddComment(int id) => Comments = [.. Comments, id];

    public void RemoveComment(int id) => Comments = [.. Comments.Where(one => one != id)];

    public bool ContainsExpression(int id) => Expressions.Contains(id);

    public void AddExpression(int id) => Expressions = [.. Expressions, id];

    public void RemoveExpression(int id)
    {
        Expressions = [.. Expressions.Where(one => one != id)];
        GlobalSaves = [.. GlobalSaves.Where(one => one != id)];
    }

    /// <summary>
    /// Determines when to evaluate each <see cref="Expressions.SaveValue"/>. One that reads the values of an edge is evaluated when that
    /// edge is taken, any other in each frame.
    /// </summary>
    public void RebuildSaveDatabase(Brain brain)
    {
        GlobalSaves = [];
        Entry.ClearSaves(brain);
        Any.ClearSaves(brain);
        foreach (var id in Actions)
            brain.GetAction(id)?.ClearSaves(brain);
        foreach (var id in Expressions)
        {
            if (brain.GetExpression(id) is not { Expression: Graph.Expressions.SaveValue } save)
                continue;
            var read = new HashSet<int>();
            brain.CollectParameters(save, read, []);
            var isFed = false;
            foreach (var edge in brain.NodeTriggers.Values)
            {
                if (!edge.Values.Any(read.Contains))
                    continue;
                edge.AddSave(id);
                isFed = true;
            }
            if (!isFed)
                GlobalSaves = [.. GlobalSaves, id];
        }
    }
}
