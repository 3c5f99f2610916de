namespace Nimbo.UI;

/// <summary>The badge of a clan, wherever a clan is shown: one picture, or three coloured layers.</summary>
public sealed class ClanAvatarDrawer : Component
{
    [Authored]
    public Image AvatarImage = null!;

    [Authored]
    public BadgeLayers Layers = null!;

    [Runtime]
    public ClanAvatarInfo? ClanAvatar { get; private set; }

    /// <summary>Whose card a click opens; empty for none.</summary>
    [Runtime]
    public string ClanID { get; private set; } = "";

    // A window may load it before it is created itself.
    public static ClanIcons ClanIcons => NimboScriptable.Get<ClanIcons>();
    public static ClanAvatarViewMode DisplayMode => ClanIcons.DisplayMode;

    public Image BackgroundImage => Layers.Background;
    public Image ForegroundImage => Layers.Foreground;
    public Image EmblemImage => Layers.Emblem;

    public void Load(string clanID, ClanAvatarInfo? info)
    {
        (ClanID, ClanAvatar) = (clanID, info);
        AvatarImage.SceneObject.SetActive(DisplayMode == ClanAvatarViewMode.SIMPLE);
        Layers.SceneObject.SetActive(DisplayMode == ClanAvatarViewMode.COMPLEX);
        if (DisplayMode == ClanAvatarViewMode.SIMPLE)
            DisplaySimpleIcon(info);
        else
            DisplayComplexIcon(info);
    }

    public void DisplaySimpleIcon(ClanAvatarInfo? info)
    {
        if (string.IsNullOrEmpty(info?.SimpleIconID))
            DisplayDefaultAvatar();
        else
            Draw(ClanIcons.GetSimpeIcon(info.SimpleIconID));
    }

    public void DisplayDefaultAvatar() => Draw(ClanIcons.DefaultAvatar);

    public void DisplayComplexIcon(ClanAvatarInfo? info)
    {
        Draw(AvatarComplexPart.BACKGROUND, ClanIcons.GetBackgroundIcon(info?.ComplexBackground?.AvatarID), info?.ComplexBackground);
        Draw(AvatarComplexPart.FOREGROUND, ClanIcons.GetForegroundIcon(info?.ComplexForeground?.AvatarID), info?.ComplexForeground);
        Draw(AvatarComplexPart.EMBLEM, ClanIcons.GetEmblemIcon(info?.ComplexEmblem?.AvatarID), info?.ComplexEmblem);
    }

    /// <summary>Opens the clan's card.</summary>
    public void ClickAvatar() => new PopupViewer().ShowClanInfo(ClanID);

    void Draw(AvatarComplexPart part, Sprite? picture, ColorAvatar? layer)
    {
        Layers.Draw(part, picture);
        Layers.Tint(part, ClanIcons.GetColorByIndex(layer?.ColorID ?? 0));
    }

    void Draw(Sprite? picture) => (AvatarImage.Sprite, AvatarImage.Enabled) = (picture, picture is not null);

    /// <param name="opensCard">A click on it does; leave that to the row where the whole row is a button.</param>
    public static ClanAvatarDrawer Add(Component parent, float size, bool opensCard = false)
    {
        var frame = Kit.Fill(parent, "Clan badge", Color.Clear).Sized(size, size);
        frame.CatchesPointer = opensCard;
        var picture = Kit.Fill(frame, "Picture", Color.White).Filling();
        (picture.KeepsAspect, picture.CatchesPointer) = (true, false);
        var layers = BadgeLayers.Add(frame);
        var drawer = frame.SceneObject.AddComponent<ClanAvatarDrawer>(d => (d.AvatarImage, d.Layers) = (picture, layers));
        if (opensCard)
            Kit.Clickable(frame).Calls(drawer, nameof(ClickAvatar));
        return drawer;
    }
}
