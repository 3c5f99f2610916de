namespace ZarnCharacter.Graph;

/// <summary>A node that edges can leave.</summary>
public class TriggeredNode : LayerNode
{
    /// <summary>Edges in the order in which they are checked.</summary>
    public int[] Triggers = [];

    public int AddTrigger(int id)
    {
        Triggers = [.. Triggers, id];
        return Triggers.Length - 1;
    }

    public void RemoveTriggerAt(int index) => Triggers = [.. Triggers[..index], .. Triggers[(index + 1)..]];

    public virtual bool ContainsTrigger(int id) => Triggers.Contains(id);

    public virtual void ClearSaves(Brain brain)
    {
        foreach (var id in Triggers)
            brain.GetNodeTrigger(id)?.ClearSaves();
    }

    public override void ClearValue(int id)
    {
        base.ClearValue(id);
        if (Triggers.Contains(id))
            Triggers = [.. Triggers.Where(one => one != id)];
    }
}
