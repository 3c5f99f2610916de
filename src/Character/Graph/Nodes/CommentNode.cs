namespace ZarnCharacter.Graph;

/// <summary>A note of the graph's author.</summary>
public sealed class CommentNode : LayerNode
{
    public string Text = "";
}
