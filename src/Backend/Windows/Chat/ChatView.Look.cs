namespace Nimbo.UI;

public sealed partial class ChatView
{
    /// <summary>Maximum length that the service accepts.</summary>
    public const int MaxMessageLength = 300;

    /// <summary>Fills the area with the messages, and the input field below them.</summary>
    public static ChatView Add(Component area, ChatDisplayMode mode)
    {
        const float margin = 16f;
        const float gap = 10f;
        var place = Kit.Area(area, "Chat").Filling(margin, margin, margin, 0f);
        var messages = Kit.Area(place, "Messages").Filling(0f, Sizes.ButtonHeight + gap, 0f, 0f);
        var list = Kit.List(messages, "Lines").Filling();
        var empty = Kit.Empty(messages, Icons.Chat, "No messages yet. Say hello!");

        var writing = Kit.Row(place, "Writing", gap);
        (writing.RectOf().AnchorMin, writing.RectOf().AnchorMax, writing.RectOf().Pivot) = (default, new(1f, 0f), new(0.5f, 0f));
        (writing.RectOf().AnchoredPosition, writing.RectOf().SizeDelta) = (default, new(0f, Sizes.ButtonHeight));
        var input = Kit.Input(writing, "Write a message", limit: MaxMessageLength, name: "Message").Sized(200f).Growing();

        var view = place.SceneObject.AddComponent<ChatView>(v =>
        {
            v.MessageInput = input;
            v.Empty = empty;
            v.DisplayMode = mode;
            v.Scroller = list.Rows<ChatScroller>(ChatScroller.Rows);
        });
        view.TagDrawer = ChatTagDrawer.Add(writing, view);
        input.Submits(view, nameof(SendMessage));
        Kit.IconButton(writing, Icons.Smile, "Sticker").Calls(view, nameof(OpenStickerUI));
        Kit.IconButton(writing, Icons.Gift, "Gift").Calls(view, nameof(OpenItemUI));
        Kit.IconButton(writing, Icons.Send, "Send", ButtonStyle.Accent).Needing(input).Calls(view, nameof(SendMessage));
        return view;
    }
}
