namespace Nimbo.UI;

/// <summary>A clan's badge, wherever a clan is shown: a single picture, or three colored layers.</summary>
public sealed class ClanAvatarDrawer : Component
{
    [Authored]
    public Image AvatarImage = null!;

    [Authored]
    public BadgeLayers Layers = null!;

    [Runtime]
    public ClanAvatarInfo? ClanAvatar { get; private set; }

    /// <summary>ID of the clan whose card opens on a click, or an empty string.</summary>
    [Runtime]
    public string ClanID { get; private set; } = "";

    // Static, because a window may load the badge before OnCreated has run.
    public static ClanIcons ClanIcons => NimboScriptable.Get<ClanIcons>();
    public static ClanAvatarViewMode DisplayMode => ClanIcons.DisplayMode;

    public Image BackgroundImage => Layers.Background;
    public Image ForegroundImage => Layers.Foreground;
    public Image EmblemImage => Layers.Emblem;

    public void Load(string clanID, ClanAvatarInfo? info)
    {
        ClanID = clanID;
        ClanAvatar = info;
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
        Layers.SetColor(part, ClanIcons.GetColorByIndex(layer?.ColorID ?? 0));
    }

    void Draw(Sprite? picture) => (AvatarImage.Sprite, AvatarImage.Enabled) = (picture, picture is not null);

    /// <param name="opensCard">Whether a click opens the clan's card. Not needed in a row that is a button itself.</param>
    public static ClanAvatarDrawer Add(Component parent, float size, bool opensCard = false)
    {
        var frame = Kit.Fill(parent, "Clan badge", Color.Clear).Sized(size, size);
        frame.CatchesPointer = opensCard;
        var picture = Kit.Fill(frame, "Picture", Color.White).Filling();
        picture.KeepsAspect = true;
        picture.CatchesPointer = false;
        var layers = BadgeLayers.Add(frame);
        var drawer = frame.SceneObject.AddComponent<ClanAvatarDrawer>(d => (d.AvatarImage, d.Layers) = (picture, layers));
        if (opensCard)
            Kit.Clickable(frame).Calls(drawer, nameof(ClickAvatar));
        return drawer;
    }
}
