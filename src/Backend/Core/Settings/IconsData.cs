namespace Nimbo;

public sealed class IconData
{
    public string ID = "";
    public Sprite? Sprite;
}

/// <summary>A table of icons by id. Ids are matched letter for letter.</summary>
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
    /// How the game shows the real thing in place of its icon, now or as soon as the picture is there; false for things that
    /// have only an icon. Called anew for each thing that an image shows.
    /// </summary>
    public Func<string, Image, bool>? ShowReal;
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

    /// <summary>Names of the content's photographs by event.</summary>
    public Dictionary<string, string> Photos = [];

    public string PhotoOf(string id) => Photos.GetValueOrDefault(id, "");

    public Sprite? GetBackgroundSprite(string? id) => Find(BackgroundSprites, id);
}
