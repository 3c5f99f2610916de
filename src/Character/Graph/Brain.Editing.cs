using System.Numerics;

namespace ZarnCharacter.Graph;

/// <remarks>Builds a graph in code. Methods that add an item return its ID.</remarks>
public sealed partial class Brain
{
    int Add<T>(Dictionary<int, T> items, T item)
    {
        items.Add(++lastId, item);
        return lastId;
    }

    /// <summary>Returns the name, or the first of "name (1)", "name (2)", and so on that isn't taken.</summary>
    static string Unique(string name, IEnumerable<string> taken)
    {
        var known = taken.ToHashSet();
        var free = name;
        for (var n = 1; known.Contains(free); n++)
            free = $"{name} ({n})";
        return free;
    }

    // ---- Layers ----

    public int AddLayer(string name)
    {
        var layer = new Layer { Name = Unique(name, Layers.Select(static one => one.Name)) };
        Layers = [.. Layers, layer];
        layer.Entry.Init = AddNodeTrigger("Init");
        return Layers.Length - 1;
    }

    public void RemoveLayer(int index)
    {
        if (GetLayer(index) is not { } layer)
            return;
        foreach (var id in layer.Actions)
            RemoveAction(id);
        foreach (var id in layer.Expressions)
            RemoveExpression(id);
        foreach (var id in layer.Comments)
            RemoveComment(id);
        foreach (var id in (int[])[.. layer.Entry.Triggers, layer.Entry.Init, .. layer.Any.Triggers])
            RemoveNodeTrigger(id);
        Layers = [.. Layers.Where(one => one != layer)];
    }

    public void MoveLayerUp(int index) => SwapLayers(index, index - 1);

    public void MoveLayerDown(int index) => SwapLayers(index, index + 1);

    void SwapLayers(int one, int other)
    {
        if (GetLayer(one) is { } a && GetLayer(other) is { } b)
        {
            Layers[one] = b;
            Layers[other] = a;
        }
    }

    // ---- Nodes ----

    public int AddAction(int layer, int parent, BaseAction action, Vector2 position = default)
    {
        var node = new ActionNode
        {
            Name = action.GetType().Name,
            Parent = parent,
            Attachment = action,
            EditorPosition = position,
        };
        return AddNode(layer, node);
    }

    public int AddSuperAction(int layer, int parent, Vector2 position = default)
    {
        var node = new ActionNode
        {
            Name = "Super Action",
            Parent = parent,
            EditorPosition = position,
            Entry = new() { EditorPosition = new(0f, 200f) },
            Any = new() { EditorPosition = new(0f, 100f) },
            Exit = new(),
            Fail = new() { EditorPosition = new(0f, -100f) },
        };
        node.Entry.Init = AddNodeTrigger("Init");
        return AddNode(layer, node);
    }

    int AddNode(int layer, ActionNode node)
    {
        var id = Add(Actions, node);
        GetLayer(layer)?.AddAction(id);
        node.ManageSuccessTrigger(this);
        node.ManageFailureTrigger(this);
        return id;
    }

    public int AddExpression(int layer, int parent, BaseExpression expression, Vector2 position = default)
    {
        var id = Add(
            Expressions,
            new()
            {
                Parent = parent,
                Attachment = expression,
                EditorPosition = position,
            }
        );
        GetLayer(layer)?.AddExpression(id);
        return id;
    }

    public int AddComment(int layer, int parent, Vector2 position = default)
    {
        var id = Add(Comments, new() { Parent = parent, EditorPosition = position });
        GetLayer(layer)?.AddComment(id);
        return id;
    }

    /// <summary>Adds an extension. It runs only if the action node also lists it.</summary>
    public int AddExtension(int layer, int parent, BaseExtension extension) =>
        Add(
            Extensions,
            new()
            {
                Parent = parent,
                Owner = parent,
                Attachment = extension,
            }
        );

    public int AddVariable(ValueType type, string name, VariableClass kind = VariableClass.Listed) =>
        Add(
            Variables,
            new()
            {
                Name =
                    kind == VariableClass.Parameter
                        ? name
                        : Unique(
                            name,
                            Variables.Values.Where(static one => one.Class != VariableClass.Parameter).Select(static one => one.Name)
                        ),
                Value = Value.Empty(type),
                Class = kind,
            }
        );

    public int AddTrigger(string name) => Add(Triggers, new() { Name = Unique(name, Triggers.Values.Select(static one => one.Name)) });

    // ---- Edges ----

    public int AddNodeTrigger(string name, NodeTriggerType type = NodeTriggerType.Basic) => addNodeTrigger(name, type, 0, default, default);

    public int AddNodeTrigger(string name, AIEvent type) => addNodeTrigger(name, NodeTriggerType.Event, 0, default, type);

    public int AddNodeCustomTrigger(string name, int id) => addNodeTrigger(name, NodeTriggerType.Custom, id, default, default);

    public int AddNodeExpressionTrigger(string name, Value value) => addNodeTrigger(name, NodeTriggerType.Expression, 0, value, default);

    int addNodeTrigger(string name, NodeTriggerType type, int id, Value value, AIEvent eventType)
    {
        var edge = new NodeTrigger
        {
            Name = name,
            Type = type,
            ID = id,
            Expression = value,
            Event = eventType,
        };
        var number = Add(NodeTriggers, edge);
        if (type == NodeTriggerType.Event)
            foreach (var (carried, kind) in AIEventInfo.ValuesOf(eventType))
                edge.AddValue(this, carried, kind);
        return number;
    }

    /// <summary>Returns the name and type of a value that an event carries. Returns false if there is no value at that index.</summary>
    public static bool GetInfo(AIEvent eventType, int index, out string name, out ValueType type)
    {
        var values = AIEventInfo.ValuesOf(eventType);
        (name, type) = index >= 0 && index < values.Count ? (values[index].Name, values[index].Type) : ("", ValueType.Unknown);
        return name != "";
    }

    /// <summary>
    /// Adds the edges and variables that every graph needs, so authors don't have to write them. Also updates those that depend on the
    /// action classes.
    /// </summary>
    internal void Complete()
    {
        foreach (var edge in NodeTriggers.Values.ToArray())
            if (edge.Type == NodeTriggerType.Event && edge.Values.Length == 0)
                foreach (var (name, type) in AIEventInfo.ValuesOf(edge.Event))
                    edge.AddValue(this, name, type);
        EntryNode?[] entries = [.. Layers.Select(static layer => layer.Entry), .. Actions.Values.Select(static node => node.Entry)];
        foreach (var entry in entries)
            if (entry is not null && GetNodeTrigger(entry.Init) is null)
                entry.Init = AddNodeTrigger("Init");
        foreach (var node in Actions.Values.ToArray())
        {
            node.ManageSuccessTrigger(this);
            node.ManageFailureTrigger(this);
        }
    }
}
