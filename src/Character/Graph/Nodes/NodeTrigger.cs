namespace ZarnCharacter.Graph;

/// <summary>An edge of the graph.</summary>
public sealed class NodeTrigger
{
    public string Name = "";

    /// <summary>The node that it leads to, or an end of the container; 0 leads nowhere.</summary>
    public int Target;

    /// <summary>The node that it leaves from.</summary>
    public int Owner;

    /// <summary>1 when it was just taken; whoever shows the graph lets it fade.</summary>
    public float EditorDebugValue;
    public NodeTriggerType Type;

    /// <summary>The signal that it waits for.</summary>
    public int ID;
    public AIEvent Event;

    /// <summary>A reference to something true or false.</summary>
    public Value Expression;

    /// <summary>Which of both it waits for.</summary>
    public bool ExpressionValue = true;

    /// <summary>The variables that take the event's or the result's values.</summary>
    public int[] Values = [];

    /// <summary>Expressions that are worked out when it is taken, for what they store.</summary>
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
