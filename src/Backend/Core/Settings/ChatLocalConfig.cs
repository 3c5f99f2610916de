namespace Nimbo;

public sealed class ChatLocalConfig : NimboScriptable
{
    public override string ResourcePath => "Scriptable/Core/ChatLocalConfig";

    public bool ShowDate;

    /// <summary>Whether each player writes in their own color, taken from a table.</summary>
    public bool UseUniqueColor;

    public Color DefaultTextColor;
    public Color SystemTextColor;
    public Color BubbleTextColor;
    public Color TagTextColor;
    public Color OwnerBubbleColor;
    public Color SystemBubbleColor;
    public List<Color> ColorTable = [];
}
