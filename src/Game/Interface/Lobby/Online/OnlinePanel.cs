using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The online races, and how things stand with the game server.</summary>
public sealed partial class OnlinePanel : UIBasePanel
{
    public static OnlinePanel? Instance;

    [Authored] public RectTransform rootOnlineArea = null!;
    [Authored] public WaitingScreenOnlinePanel _waitingScreenOnlinePanel = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    public void Init() { }

    public static OnlinePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Online");
        var cards = LobbyLook.Cards(page, cardHeight: 300f);
        var waiting = WaitingScreenOnlinePanel.Add(canvas);
        return page.SceneObject.AddComponent<OnlinePanel>(p => (p.rootOnlineArea, p._waitingScreenOnlinePanel) = (cards.Content!, waiting)).Hidden();
    }
}
