namespace Nimbo.UI;

public sealed class ChatScroller : TalkScroller<ChatMessage>;
