using Nimbo.UI;

namespace ZarnStudios;

public sealed class LobbyChatScroller : MessageScroller<ChannelMessage>;
