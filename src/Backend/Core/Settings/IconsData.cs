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
public sealed class ItemsIcons : IconsData;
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

    public Sprite? GetBackgroundSprite(string? id) => Find(BackgroundSprites, id);
}
