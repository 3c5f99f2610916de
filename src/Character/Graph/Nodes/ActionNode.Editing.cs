using System.Reflection;

namespace ZarnCharacter.Graph;

public sealed partial class ActionNode
{
    public void AddExtension(int id) => Extensions = [.. Extensions, id];

    public void RemoveExtensionAt(int index) => Extensions = [.. Extensions[..index], .. Extensions[(index + 1)..]];

    public bool ContainsExtension(int id) => Extensions.Contains(id);

    IEnumerable<int> ResultTriggers => [SuccessTrigger, FailureTrigger, TimeOutTrigger];
    IEnumerable<TriggeredNode> InnerEnds => new TriggeredNode?[] { Entry, Any, Exit, Fail }.OfType<TriggeredNode>();

    public override bool ContainsTrigger(int id) =>
        ResultTriggers.Contains(id) || InnerEnds.Any(end => end.ContainsTrigger(id)) || base.ContainsTrigger(id);

    public override void ClearSaves(Brain brain)
    {
        base.ClearSaves(brain);
        foreach (var id in ResultTriggers)
            brain.GetNodeTrigger(id)?.ClearSaves();
        foreach (var end in InnerEnds)
            end.ClearSaves(brain);
    }

    public override bool IsUsingVariable(int id) => TimeLimit.ID == id || base.IsUsingVariable(id);

    public override void ClearValue(int id)
    {
        base.ClearValue(id);
        TimeLimit = Clear(TimeLimit, id);
        if (SuccessTrigger == id)
            SuccessTrigger = 0;
        if (FailureTrigger == id)
            FailureTrigger = 0;
        if (TimeOutTrigger == id)
            TimeOutTrigger = 0;
        if (Extensions.Contains(id))
            Extensions = [.. Extensions.Where(one => one != id)];
        foreach (var end in InnerEnds)
            end.ClearValue(id);
    }

    public void AddTimeOutTrigger(Brain brain)
    {
        if (brain.GetNodeTrigger(TimeOutTrigger) is null)
            TimeOutTrigger = brain.AddNodeTrigger("Time Out");
    }

    public void RemoveTimeOutTrigger(Brain brain) => brain.RemoveNodeTrigger(TimeOutTrigger);

    /// <summary>Updates the success edge to match the attributes of the action's class.</summary>
    public void ManageSuccessTrigger(Brain brain) =>
        Manage(
            brain,
            ref SuccessTrigger,
            Action is { } action ? action.GetType().GetCustomAttribute<SuccessAttribute>()?.Name : "Done",
            Action?.GetType().GetCustomAttributes<SuccessParameterAttribute>().Select(static one => one.Value)
        );

    public void ManageFailureTrigger(Brain brain) =>
        Manage(
            brain,
            ref FailureTrigger,
            Action is { } action ? action.GetType().GetCustomAttribute<FailureAttribute>()?.Name : "Failure",
            Action?.GetType().GetCustomAttributes<FailureParameterAttribute>().Select(static one => one.Value)
        );

    void Manage(Brain brain, ref int trigger, string? name, IEnumerable<ValueDesc>? carried)
    {
        // The edges of an unknown class can't be determined.
        if (Unknown is not null)
            return;
        if (string.IsNullOrEmpty(name))
        {
            if (trigger != 0)
                brain.RemoveNodeTrigger(trigger);
            trigger = 0;
            return;
        }
        if (brain.GetNodeTrigger(trigger) is not { } edge)
            edge = brain.GetNodeTrigger(trigger = brain.AddNodeTrigger(name))!;
        edge.Name = name;
        ValueDesc[] values = [.. carried ?? []];
        for (var i = 0; i < values.Length; i++)
        {
            if (i < edge.Values.Length && brain.GetVariable(edge.Values[i]) is { } variable)
            {
                variable.Name = values[i].Name;
                variable.Value.Type = values[i].Type;
            }
            else
                edge.AddValue(brain, values[i].Name, values[i].Type);
        }
        while (edge.Values.Length > values.Length)
            edge.RemoveValueAt(brain, edge.Values.Length - 1);
    }
}
