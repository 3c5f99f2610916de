namespace Nimbo;

public enum ClanAvatarViewMode { SIMPLE, COMPLEX }

/// <summary>Clan badges: plain icons, or three coloured layers.</summary>
public sealed class ClanIcons : IconsData
{
    public Sprite? DefaultAvatar;
    public ClanAvatarViewMode DisplayMode;
    public List<IconData>? Backgrounds;
    public List<IconData>? Foregrounds;
    public List<IconData>? Emblems;
    public List<Color>? ColorsToSet;

    public Dictionary<string, Sprite?>? SimpleIconsDictionary { get; private set; }
    public Dictionary<string, Sprite?>? BackgroundIconsDictionary { get; private set; }
    public Dictionary<string, Sprite?>? ForegroundIconsDictionary { get; private set; }
    public Dictionary<string, Sprite?>? EmblemsIconsDictionary { get; private set; }

    public Sprite? GetSimpeIcon(string? id) => Find(SimpleIconsDictionary, id);
    public Sprite? GetBackgroundIcon(string? id) => Find(BackgroundIconsDictionary, id);
    public Sprite? GetForegroundIcon(string? id) => Find(ForegroundIconsDictionary, id);
    public Sprite? GetEmblemIcon(string? id) => Find(EmblemsIconsDictionary, id);

    public bool SimpleIconsExist() => AllSprites is { Count: > 0 };
    public bool ComplexIconsExist() => Backgrounds is { Count: > 0 } || Foregrounds is { Count: > 0 } || Emblems is { Count: > 0 };

    public void RemoveBackground(string? id) => Remove(Backgrounds, id);
    public void RemoveForeground(string? id) => Remove(Foregrounds, id);
    public void RemoveEmblems(string? id) => Remove(Emblems, id);

    /// <summary>White for an index that isn't in the table.</summary>
    public Color GetColorByIndex(int index) => ColorsToSet is { } colors && index >= 0 && index < colors.Count ? colors[index]
        : Color.White;

    protected override void Initialize()
    {
        SimpleIconsDictionary = ById(AllSprites);
        BackgroundIconsDictionary = ById(Backgrounds);
        ForegroundIconsDictionary = ById(Foregrounds);
        EmblemsIconsDictionary = ById(Emblems);
    }

    static Dictionary<string, Sprite?>? ById(List<IconData>? icons) => icons?.ToDictionary(icon => icon.ID, icon => icon.Sprite);
    static Sprite? Find(Dictionary<string, Sprite?>? icons, string? id) => string.IsNullOrEmpty(id) ? null : icons?.GetValueOrDefault(id);

    static void Remove(List<IconData>? icons, string? id)
    {
        if (icons is null || string.IsNullOrEmpty(id) || icons.FindIndex(icon => icon.ID == id) is not (>= 0 and var index)) return;
        icons.RemoveAt(index);
        icons.TrimExcess();
    }
}
