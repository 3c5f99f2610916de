using Nimbo.UI;

namespace ZarnStudios;

public sealed class LobbyChatScroller : TalkScroller<ChannelMessage>;
