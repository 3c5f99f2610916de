namespace Nimbo.UI;

/// <summary>Can mention a player in the next message.</summary>
public interface ITagAction
{
    Action<ChatMember>? TagAction { get; set; }
}
