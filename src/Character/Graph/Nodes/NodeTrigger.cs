namespace ZarnCharacter.Graph;

/// <summary>An edge of the graph.</summary>
public sealed class NodeTrigger
{
    public string Name = "";

    /// <summary>
    /// The node that the edge leads to. <see cref="State.ExitID"/> and <see cref="State.FailID"/> end the container, and 0 leads nowhere.
    /// </summary>
    public int Target;

    /// <summary>The node that the edge leaves.</summary>
    public int Owner;

    /// <summary>Set to 1 when the edge is taken, so an editor can highlight it and let it fade.</summary>
    public float EditorDebugValue;

    public NodeTriggerType Type;

    /// <summary>The custom trigger that the edge waits for.</summary>
    public int ID;

    public AIEvent Event;

    /// <summary>A reference to a Boolean value.</summary>
    public Value Expression;

    /// <summary>The value of <see cref="Expression"/> that the edge waits for.</summary>
    public bool ExpressionValue = true;

    /// <summary>Variables that receive the values of the event or of the action's result.</summary>
    public int[] Values = [];

    /// <summary>Expressions that store a value when the edge is taken.</summary>
    public int[] Saves = [];

    public void AddValue(Brain brain, string name, ValueType type) =>
        Values = [.. Values, brain.AddVariable(type, name, VariableClass.Parameter)];

    public void RemoveValueAt(Brain brain, int index)
    {
        if (index < 0 || index >= Values.Length)
            return;
        var variable = Values[index];
        Values = [.. Values[..index], .. Values[(index + 1)..]];
        brain.RemoveVariable(variable);
    }

    public void ClearValues(Brain brain)
    {
        while (Values.Length > 0)
            RemoveValueAt(brain, Values.Length - 1);
    }

    public void ClearValue(int id)
    {
        if (Target == id)
            Target = 0;
        if (Expression.ID == id)
            Expression.ID = 0;
        if (ID == id)
            ID = 0;
        if (Owner == id)
            Owner = 0;
        if (Values.Contains(id))
            Values = [.. Values.Where(one => one != id)];
        if (Saves.Contains(id))
            Saves = [.. Saves.Where(one => one != id)];
    }

    public bool IsUsingVariable(int id) => Type == NodeTriggerType.Expression && Expression.ID == id;

    public bool ContainsValue(int id) => Values.Contains(id);

    public void AddSave(int id)
    {
        if (!Saves.Contains(id))
            Saves = [.. Saves, id];
    }

    public void ClearSaves() => Saves = [];
}
