namespace Nimbo.UI;

/// <summary>A player's picture: a built-in avatar, one from the web, or the default.</summary>
public partial class AvatarDrawer : Component
{
    const int MaxPictureBytes = 5 * 1024 * 1024;
    static readonly TimeSpan DownloadTimeout = TimeSpan.FromSeconds(10);

    /// <summary>The most recently created drawer.</summary>
    public static AvatarDrawer? instance;

    [Authored]
    public Image AvatarImage = null!;
    public Image? OnlineImage;

    /// <summary>Rim around the online dot, shown and hidden together with it. Hidden until the status is known.</summary>
    public SceneObject? OnlineFrame;

    public ProfileConfigData Config => NimboScriptable.Get<ProfileConfigData>();
    public AvatarIcons AvatarsData => NimboScriptable.Get<AvatarIcons>();
    public AvatarDisplayOptions DisplayOption => Config.AvatarDisplay;
    public bool UseCache => Config.UseCacheForAvatars;
    public bool UseOnline => Config.EnableOnlineStatus;

    /// <summary>Player whose card a click opens; empty for none.</summary>
    [Runtime]
    public string ProfileID { get; private set; } = "";

    /// <summary>
    /// Number of the latest request. Responses to older ones are ignored, because the row may already show another player.
    /// </summary>
    [Runtime]
    int latestRequest;

    /// <summary>
    /// Whether a picture has been drawn since the drawer was last disabled. Some windows draw the picture before they enable the drawer.
    /// </summary>
    [Runtime]
    bool isDrawn;

    protected override void OnCreated() => instance = this;

    protected override void OnEnabled()
    {
        if (!isDrawn)
            DisplayDefaultAvatar();
    }

    protected override void OnDisabled() => (ProfileID, latestRequest, isDrawn) = ("", latestRequest + 1, false);

    public void SetClickable(string profileID) => ProfileID = profileID;

    /// <summary>Opens the player's card.</summary>
    public virtual void ClickAvatar()
    {
        if (ProfileID != "")
            new PopupViewer().ShowUserInfo(ProfileID, this);
    }

    public virtual void DisplayDefaultAvatar() => Draw(Config.DefaultAvatar);

    public virtual void DisplaySpriteAvatar(string? avatarID)
    {
        if (AvatarsData.GetSprite(avatarID) is { } sprite)
            Draw(sprite);
        else
            DisplayDefaultAvatar();
    }

    public void LoadProfileAvatar(string profileID, AvatarInfo? info)
    {
        switch (DisplayOption)
        {
            case AvatarDisplayOptions.LOAD_AVATAR_SPRITE when info is not null:
                DisplaySpriteAvatar(info.AvatarID);
                break;
            case AvatarDisplayOptions.LOAD_AVATAR_URL when info is not null:
                if (!DrawCached(profileID))
                    DisplayDefaultAvatar();
                if (SceneObject.ActiveInHierarchy)
                    DisplayFromUrl(info.AvatarURL, profileID);
                break;
            default:
                DisplayDefaultAvatar();
                break;
        }
    }

    public void LoadProfileAvatar(string profileID)
    {
        DisplayDefaultAvatar();
        var profile = NimboModule.Get<NimboProfileModule>();
        switch (DisplayOption)
        {
            case AvatarDisplayOptions.LOAD_AVATAR_SPRITE:
                var thisRequest = latestRequest;
                profile.GetProfileAvatarID(profileID, answer =>
                {
                    if (!IsDestroyed && thisRequest == latestRequest)
                        DisplaySpriteAvatar(answer.IsSuccess ? answer.AvatarID : null);
                });
                break;
            case AvatarDisplayOptions.LOAD_AVATAR_URL:
                DrawCached(profileID);
                thisRequest = latestRequest;
                profile.GetProfileDetail(new() { ProfileID = profileID }, answer =>
                {
                    if (IsDestroyed || thisRequest != latestRequest)
                        return;
                    if (!answer.IsSuccess)
                        DisplayDefaultAvatar();
                    else if (SceneObject.ActiveInHierarchy)
                        DisplayFromUrl(answer.Avatar?.AvatarURL, profileID);
                });
                break;
        }
    }

    public void LoadAvatarFromUrl(string url, string profileID)
    {
        if (DisplayOption == AvatarDisplayOptions.LOAD_AVATAR_URL)
            DisplayFromUrl(url, profileID);
    }

    public void DrawOnlineStatus(OnlineStatusData? info)
    {
        if (!UseOnline || !OnlineImage)
            return;
        if (OnlineFrame)
            OnlineFrame.SetActive(true);
        OnlineImage.Color = info is { IsOnline: true } ? new(0f, 1f, 0f) : new(1f, 0f, 0f);
    }

    async void DisplayFromUrl(string? url, string profileID)
    {
        if (string.IsNullOrEmpty(url) || DrawCached(url))
            return;
        var thisRequest = ++latestRequest;
        var file = await Game.Current.Outside.Downloads.Get(url, MaxPictureBytes, DownloadTimeout);
        var picture = file is null ? null : await Background.Run(() => PictureTexture.Decode(file));
        if (picture is not null && UseCache)
        {
            CacheUtils.Save(url, file!);
            CacheUtils.Save(profileID, file!);
        }
        if (IsDestroyed || thisRequest != latestRequest)
            return;
        if (picture is null)
            DisplayDefaultAvatar();
        else
            Draw(new Sprite(picture));
    }

    bool DrawCached(string key)
    {
        if (!UseCache || CacheUtils.GetTexture(key) is not { } picture)
            return false;
        Draw(new Sprite(picture));
        return true;
    }

    void Draw(Sprite? sprite)
    {
        latestRequest++;
        isDrawn = true;
        AvatarImage.Sprite = sprite;
    }
}
