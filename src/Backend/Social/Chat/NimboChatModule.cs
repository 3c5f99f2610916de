namespace Nimbo;

public sealed class NimboChatModule : NimboModule
{
    /// <summary>Comes with the sign-in.</summary>
    public ProfileChatData? ProfileChatData { get; set; }

    protected override void OnLogout() => ProfileChatData = null;
}
