using System.Text;

namespace Nimbo;

/// <summary>Adds rich text tags to chat messages, and reads their contents.</summary>
public static partial class ChatUtils
{
    public const string DateFormat = "HH:mm:ss";

    /// <summary>
    /// Prepares a player's text for a label with rich text. A zero-width space after each "&lt;" keeps it from starting a tag.
    /// </summary>
    public static string AsTyped(string text) => text.Replace("<", "<\u200B");

    public static string MarkNickName(string name) => $"[<b>{name}</b>]";

    public static StringBuilder MarkNickName(StringBuilder text, string name) => text.Append("[<b>").Append(name).Append("</b>]");

    public static string MarkAsItalic(string text) => $"<i>{text}</i>";

    public static string MarkDate(DateTime date) => $"[<b>{Local(date).ToString(DateFormat)}</b>]";

    public static string MarkAsMine(string text) => $"<color=orange>{text}</color>";

    public static string AddColorTag(Color color, string text) => $"<color=#{ToHex(color)}>{text}</color>";

    public static StringBuilder AddColorTag(Color color, StringBuilder text) =>
        text.Insert(0, $"<color=#{ToHex(color)}>").Append("</color>");

    public static Color GetMineBubbleColor() => new(159 / 255f, 1f, 150 / 255f);

    /// <summary>Returns the text of a message. Messages from the service itself are translated into the player's language.</summary>
    public static string GetText(ChatMessage message) =>
        message.Target == ChatTarget.SYSTEM && Read<SystemLine>(message.CustomData) is { } line
            ? string.Format(Localization.Text(line.Term), [.. line.Names, .. line.Words.Select(Localization.Text)])
            : message.ContentRawData;

    /// <summary>
    /// Reads the sticker of a message whose type is <see cref="MessageContent.STICKER"/>. Returns null if it can't be read.
    /// </summary>
    public static ChatSticker? GetSticker(ChatMessage message) => Read<ChatSticker>(message.ContentRawData);

    public static NimboInventoryItem? GetItem(ChatMessage message) =>
        Read<ItemInstance>(message.ContentRawData) is { } instance ? PlayfabUtils.ToNimboInventoryItem(instance) : null;

    /// <summary>Returns six digits, without the alpha value.</summary>
    internal static string ToHex(Color color) => color.ToHex()[..6];

    static T? Read<T>(string json)
        where T : class
    {
        if (!JsonPlugin.IsValidJson(json))
            return null;
        try
        {
            return JsonPlugin.FromJson<T>(json);
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }

    internal static DateTime Local(DateTime date) =>
        date.Kind == DateTimeKind.Local
            ? date
            : TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(date, DateTimeKind.Utc), Game.Current.Clock.TimeZone);
}
