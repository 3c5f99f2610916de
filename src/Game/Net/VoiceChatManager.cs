namespace ZarnStudios;

/// <summary>The lobby's chat. Its object survives a hard reset.</summary>
public partial class VoiceChatManager : Component;
