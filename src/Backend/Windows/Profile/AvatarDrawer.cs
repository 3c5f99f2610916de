namespace Nimbo.UI;

/// <summary>The picture of one player, wherever a player is shown: a built-in avatar, one from the web, or the default.</summary>
public class AvatarDrawer : Component
{
    const int LargestPicture = 5 * 1024 * 1024;
    static readonly TimeSpan LongestDownload = TimeSpan.FromSeconds(10);

    /// <summary>The one made last.</summary>
    public static AvatarDrawer? instance;

    [Authored] public Image AvatarImage = null!;
    public Image? OnlineImage;

    [Runtime] public ProfileConfigData Config { get; private set; } = null!;
    [Runtime] public AvatarIcons AvatarsData { get; private set; } = null!;
    [Runtime] public AvatarDisplayOptions DisplayOption { get; private set; }
    [Runtime] public bool UseCache { get; private set; }
    [Runtime] public bool UseOnline { get; private set; }
    /// <summary>Whose card a click opens; empty for nobody's.</summary>
    [Runtime] public string ProfileID { get; private set; } = "";

    /// <summary>A download that ends after the drawer was hidden belongs to an earlier one and isn't drawn.</summary>
    [Runtime] int showing;

    protected override void OnCreated()
    {
        instance = this;
        (Config, AvatarsData) = (NimboScriptable.Get<ProfileConfigData>(), NimboScriptable.Get<AvatarIcons>());
        (DisplayOption, UseCache, UseOnline) = (Config.AvatarDisplay, Config.UseCacheForAvatars, Config.EnableOnlineStatus);
        if (OnlineImage) OnlineImage.SceneObject.SetActive(false);
    }

    protected override void OnEnabled() => DisplayDefaultAvatar();
    protected override void OnDisabled() => (ProfileID, showing) = ("", showing + 1);

    public void SetClickable(string profileID) => ProfileID = profileID;

    /// <summary>Players' cards come with the social windows.</summary>
    public virtual void ClickAvatar() { }

    public virtual void DisplayDefaultAvatar() => Draw(Config.DefaultAvatar);

    public virtual void DisplaySpriteAvatar(string? avatarID)
    {
        if (AvatarsData.GetSprite(avatarID) is { } sprite) Draw(sprite);
        else DisplayDefaultAvatar();
    }

    public void LoadProfileAvatar(string profileID, AvatarInfo? info)
    {
        switch (DisplayOption)
        {
            case AvatarDisplayOptions.LOAD_AVATAR_SPRITE when info is not null: DisplaySpriteAvatar(info.AvatarID); break;
            case AvatarDisplayOptions.LOAD_AVATAR_URL when info is not null:
                DrawCached(profileID);
                if (SceneObject.ActiveInHierarchy) DisplayFromUrl(info.AvatarURL, profileID);
                break;
            default: DisplayDefaultAvatar(); break;
        }
    }

    public void LoadProfileAvatar(string profileID)
    {
        var profile = NimboModule.Get<NimboProfileModule>();
        switch (DisplayOption)
        {
            case AvatarDisplayOptions.LOAD_AVATAR_SPRITE:
                profile.GetProfileAvatarID(profileID, answer =>
                {
                    if (!IsDestroyed) DisplaySpriteAvatar(answer.IsSuccess ? answer.AvatarID : null);
                });
                break;
            case AvatarDisplayOptions.LOAD_AVATAR_URL:
                DrawCached(profileID);
                profile.GetProfileDetail(new() { ProfileID = profileID }, answer =>
                {
                    if (IsDestroyed) return;
                    if (!answer.IsSuccess) DisplayDefaultAvatar();
                    else if (SceneObject.ActiveInHierarchy) DisplayFromUrl(answer.Avatar?.AvatarURL, profileID);
                });
                break;
            default: DisplayDefaultAvatar(); break;
        }
    }

    public void LoadAvatarFromUrl(string url, string profileID)
    {
        if (DisplayOption == AvatarDisplayOptions.LOAD_AVATAR_URL) DisplayFromUrl(url, profileID);
    }

    public void DrawOnlineStatus(OnlineStatusData? info)
    {
        if (!UseOnline || !OnlineImage) return;
        OnlineImage.SceneObject.SetActive(true);
        OnlineImage.Color = info is { IsOnline: true } ? new(0f, 1f, 0f) : new(1f, 0f, 0f);
    }

    async void DisplayFromUrl(string? url, string profileID)
    {
        if (string.IsNullOrEmpty(url) || DrawCached(url)) return;
        var begun = showing;
        var file = await Game.Current.Outside.Downloads.Get(url, LargestPicture, LongestDownload);
        var picture = file is null ? null : await Background.Run(() => PictureTexture.Decode(file));
        if (picture is not null && UseCache)
        {
            CacheUtils.Save(url, file!);
            CacheUtils.Save(profileID, file!);
        }
        if (IsDestroyed || begun != showing) return;
        if (picture is null) DisplayDefaultAvatar();
        else Draw(new Sprite(picture));
    }

    bool DrawCached(string key)
    {
        if (!UseCache || CacheUtils.GetTexture(key) is not { } picture) return false;
        Draw(new Sprite(picture));
        return true;
    }

    void Draw(Sprite? sprite) => AvatarImage.Sprite = sprite;
}
