namespace Nimbo;

public sealed class IconData
{
    public string ID = "";
    public Sprite? Sprite;
}

/// <summary>A table of icons by ID. IDs are case-sensitive.</summary>
public abstract class IconsData : NimboScriptable
{
    public override string ResourcePath => GetType().Name;

    public List<IconData>? AllSprites;

    public virtual Sprite? GetSprite(string? id) => Find(AllSprites, id);

    protected static Sprite? Find(List<IconData>? icons, string? id) =>
        string.IsNullOrEmpty(id) ? null : icons?.Find(icon => icon.ID == id)?.Sprite;
}

public sealed class AvatarIcons : IconsData;

public sealed class CalendarIcons : IconsData;

public sealed class ItemsIcons : IconsData
{
    /// <summary>
    /// Replaces an item's icon in an image with a picture of the item itself, which may take a while to appear. Returns false if the item
    /// has only an icon. Called each time an image is set to an item.
    /// </summary>
    public Func<string, Image, bool>? ShowActualItem;
}

public sealed class StickersIcons : IconsData;

public sealed class StoreIcons : IconsData;

public sealed class TasksIcons : IconsData;

public sealed class CurrencyIcons : IconsData
{
    public override Sprite? GetSprite(string? id) => id == "RM" ? Get<CurrencyConfigData>().RMCurrencyIcon : base.GetSprite(id);
}

public sealed class EventsIcons : IconsData
{
    public List<IconData>? BackgroundSprites;

    /// <summary>Names of the content's photographs, by event ID.</summary>
    public Dictionary<string, string> Photos = [];

    public string PhotoOf(string id) => Photos.GetValueOrDefault(id, "");

    public Sprite? GetBackgroundSprite(string? id) => Find(BackgroundSprites, id);
}
