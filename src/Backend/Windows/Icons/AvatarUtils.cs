namespace Nimbo;

/// <summary>Finds the pictures of everything that the backend lists. Returns null where there is none.</summary>
public static class AvatarUtils
{
    public static Sprite? GetSprite(NimboSpriteAvatar avatar) => Find<AvatarIcons>(avatar.ID);

    public static Sprite? GetSprite(NimboBaseItem item) => Find<ItemsIcons>(item.ItemID);

    public static Sprite? GetSprite(NimboCurrency currency) => Find<CurrencyIcons>(currency.Code);

    public static Sprite? GetSprite(NimboCurrencyPack pack) => Find<CurrencyIcons>(pack.ID);

    public static Sprite? GetSprite(NimboStoreItem item) => Find<StoreIcons>(item.ItemID);

    public static Sprite? GetSprite(CalendarInstance calendar) => Find<CalendarIcons>(calendar.ID);

    public static Sprite? GetSprite(RoulettePosition position) => Find<ItemsIcons>(position.ID);

    public static Sprite? GetSprite(NimboTask task) => Find<TasksIcons>(task.PoolID + task.ID);

    public static Sprite? GetSprite(ChatSticker sticker) => Find<StickersIcons>(sticker.ID);

    public static Sprite? GetIconSprite(NimboEvent one) => Find<EventsIcons>(one.ID);

    public static Sprite? GetBackgroundSprite(NimboEvent one) => Table<EventsIcons>()?.GetBackgroundSprite(one.ID);

    static Sprite? Find<T>(string id)
        where T : IconsData, new() => Table<T>()?.GetSprite(id);

    /// <summary>Returns null if the game has no such table, which isn't an error.</summary>
    static T? Table<T>()
        where T : IconsData, new() => Game.Current.Assets.Exists(new T().ResourcePath) ? NimboScriptable.Get<T>() : null;
}
