using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>Leads a new player through the lobby.</summary>
public partial class TutorialPanel : UIBasePanel
{
    public static TutorialPanel? Instance;
}
