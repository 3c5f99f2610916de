namespace ZarnStudios
{
    /// <summary>A page inside another page that only contains an animation.</summary>
    public class UISubAnimationPanel : Component;
}

namespace ZarnStudios.UIBase
{
    /// <summary>A page that only contains an animation.</summary>
    public class UIBaseAnimationPanel : Component;

    /// <summary>A pop-up that only contains an animation.</summary>
    public class UIPopUpAnimationPanel : Component;
}
