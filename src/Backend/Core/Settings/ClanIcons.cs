/*
 * Finds the pictures of clan badges by ID, makes altered copies of them and picks random badges.
 * Initialize turns the lists of icons into dictionaries, which the Get methods search, whereas
 * RandomBadge and the Remove methods work on the lists. Altered pictures are made on demand and
 * kept in a cache.
 */
namespace Nimbo;

public enum ClanAvatarViewMode
{
    SIMPLE,
    COMPLEX,
}

/// <summary>Pictures of the clan badges: simple icons, or three colored layers.</summary>
public sealed class ClanIcons : IconsData
{
    public Sprite? DefaultAvatar;
    public ClanAvatarViewMode DisplayMode;
    public List<IconData>? Backgrounds;
    public List<IconData>? Foregrounds;
    public List<IconData>? Emblems;
    public List<Color>? ColorsToSet;

    /// <summary>
    /// The dictionaries are null until Initialize has run, and stay null for a list that is
    /// missing. Lookups then return null.
    /// </summary>
    public Dictionary<string, Sprite?>? SimpleIconsDictionary { get; private set; }
    public Dictionary<string, Sprite?>? BackgroundIconsDictionary { get; private set; }
    public Dictionary<string, Sprite?>? ForegroundIconsDictionary { get; private set; }
    public Dictionary<string, Sprite?>? EmblemsIconsDictionary { get; private set; }

    public Sprite? GetSimpeIcon(string? id) => Find(SimpleIconsDictionary, id);

    public Sprite? GetBackgroundIcon(string? id) => Find(BackgroundIconsDictionary, id);

    public Sprite? GetForegroundIcon(string? id) => Find(ForegroundIconsDictionary, id);

    public Sprite? GetEmblemIcon(string? id) => Find(EmblemsIconsDictionary, id);

    public bool SimpleIconsExist() => AllSprites is { Count: > 0 };

    /// <summary>
    /// One kind of layer is enough, so a set with only emblems counts too.
    /// </summary>
    public bool ComplexIconsExist() => Backgrounds is { Count: > 0 } || Foregrounds is { Count: > 0 } || Emblems is { Count: > 0 };

    /// <summary>
    /// Keyed by the picture and the shield or width used to change it. A boxed int compares by
    /// value, so enlarging a picture by 2 a second time finds the first copy. Entries aren't
    /// removed.
    /// </summary>
    readonly Dictionary<(Sprite, object), Sprite> changed = [];

    /// <summary>Clips a pattern to its shield.</summary>
    public Sprite? ClipToShield(Sprite? pattern, Sprite? shield) =>
        Change(pattern, shield, static (drawn, cutter) => ((Sprite)cutter).Texture is VectorPicture frame ? drawn.Within(frame) : drawn);

    /// <summary>Enlarges a picture, so that it shows as an outline behind the original.</summary>
    public Sprite? Enlarge(Sprite? picture, int by) => Change(picture, by, static (drawn, width) => drawn.Grown((int)width));

    /// <summary>Caches the changed pictures, because each new one has to be rendered.</summary>
    Sprite? Change(Sprite? picture, object? by, Func<VectorPicture, object, VectorPicture> change)
    {
        // Only vector pictures can be changed. Others come back as they are, as does a pattern
        // without a shield, and a null picture gives null.
        if (picture?.Texture is not VectorPicture drawn || by is null)
            return picture;
        if (!changed.TryGetValue((picture, by), out var made))
            changed[(picture, by)] = made = new(change(drawn, by)) { Name = picture.Name };
        return made;
    }

    /// <summary>
    /// Fills both the simple icon and the three layers, whatever DisplayMode says. A list that is
    /// null or empty gives an empty ID or a blank layer.
    /// </summary>
    public ClanAvatarInfo RandomBadge()
    {
        return new()
        {
            SimpleIconID = AllSprites is { Count: > 0 } simple ? simple[Game.Random.Next(simple.Count)].ID : "",
            ComplexBackground = RandomLayer(Backgrounds),
            ComplexForeground = RandomLayer(Foregrounds),
            ComplexEmblem = RandomLayer(Emblems),
        };

        // Draws the picture and its color independently. The color is an index into ColorsToSet,
        // so with 5 colors it lies between 0 and 4.
        ColorAvatar RandomLayer(List<IconData>? pictures) =>
            pictures is not { Count: > 0 }
                ? new()
                : new() { AvatarID = pictures[Game.Random.Next(pictures.Count)].ID, ColorID = Game.Random.Next(ColorsToSet?.Count ?? 0) };
    }

    public void RemoveBackground(string? id) => Remove(Backgrounds, id);

    public void RemoveForeground(string? id) => Remove(Foregrounds, id);

    public void RemoveEmblems(string? id) => Remove(Emblems, id);

    /// <summary>Returns white if the index isn't in the table.</summary>
    public Color GetColorByIndex(int index) =>
        ColorsToSet is { } colors && index >= 0 && index < colors.Count ? colors[index] : Color.White;

    /// <summary>
    /// ToDictionary throws on a repeated ID, so IDs must be unique within a list. The same ID may
    /// occur in different lists.
    /// </summary>
    protected override void Initialize()
    {
        SimpleIconsDictionary = ById(AllSprites);
        BackgroundIconsDictionary = ById(Backgrounds);
        ForegroundIconsDictionary = ById(Foregrounds);
        EmblemsIconsDictionary = ById(Emblems);
    }

    static Dictionary<string, Sprite?>? ById(List<IconData>? icons) => icons?.ToDictionary(icon => icon.ID, icon => icon.Sprite);

    /// <summary>
    /// Returns null for an empty or unknown ID as well as for an icon without a sprite, so callers
    /// can't tell these apart.
    /// </summary>
    static Sprite? Find(Dictionary<string, Sprite?>? icons, string? id) => string.IsNullOrEmpty(id) ? null : icons?.GetValueOrDefault(id);

    static void Remove(List<IconData>? icons, string? id)
    {
        // FindIndex gives -1 if no icon has the ID, which fails the pattern and ends the method.
        // Past this check, index is a valid position.
        if (icons is null || string.IsNullOrEmpty(id) || icons.FindIndex(icon => icon.ID == id) is not (>= 0 and var index))
            return;
        // Removes the first match only.
        icons.RemoveAt(index);
        icons.TrimExcess();
    }
}
