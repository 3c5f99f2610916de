namespace Nimbo.UI;

/// <summary>A component that can mention a player in the next message.</summary>
public interface ITagAction
{
    Action<ChatMember>? TagAction { get; set; }
}
