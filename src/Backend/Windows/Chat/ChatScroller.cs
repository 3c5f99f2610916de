namespace Nimbo.UI;

public sealed class ChatScroller : MessageScroller<ChatMessage>;
