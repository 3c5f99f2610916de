namespace Nimbo.UI;

/// <summary>Can name somebody to whom the next message is meant.</summary>
public interface ITagAction
{
    Action<ChatMember>? TagAction { get; set; }
}
