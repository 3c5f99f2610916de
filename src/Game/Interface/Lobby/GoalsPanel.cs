namespace ZarnStudios;

/// <summary>Daily rewards and tasks.</summary>
public sealed partial class GoalsPanel : UISubPanel, ILobbyPage
{
    public void Init() { }
    public void ShowRedDots(bool daily, bool weekly, bool login) { }

    /// <summary>Something waits behind this widget.</summary>
    public static Image RedDot(Component widget)
    {
        var dot = Kit.Fill(widget, "Red dot", Palette.Bad, 12f).Sized(22f, 22f).At(1f, 1f, -10f, -10f);
        dot.CatchesPointer = false;
        return dot.Hidden();
    }
}
