namespace ZarnCharacter.Graph;

/// <summary>The start of a layer or a container.</summary>
public sealed class EntryNode : TriggeredNode
{
    /// <summary>The edge that is taken if no other one applies.</summary>
    public int Init;

    public override bool ContainsTrigger(int id) => Init == id || base.ContainsTrigger(id);

    public override void ClearSaves(Brain brain)
    {
        base.ClearSaves(brain);
        brain.GetNodeTrigger(Init)?.ClearSaves();
    }

    public override void ClearValue(int id)
    {
        base.ClearValue(id);
        if (Init == id)
            Init = 0;
    }
}
