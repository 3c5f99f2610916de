namespace ZarnCharacter.Graph;

/// <summary>A comment by the graph's author.</summary>
public sealed class CommentNode : LayerNode
{
    public string Text = "";
}
