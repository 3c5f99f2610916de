namespace Nimbo.UI;

/// <summary>A message in dense lines: [name][time] and the text, in the sender's color.</summary>
public sealed class SimpleChatMessage : ChatLine
{
    const float FontSize = 25f;
    const float MarginX = 10f;
    const float MarginY = 4f;

    public float StickerSize = 50f;
    public float ItemSize = 100f;

    [Authored]
    public RectTransform ClickableArea = null!;

    protected override void Draw(ChatMessage message)
    {
        var isSystem = message.Target == ChatTarget.SYSTEM;
        var head = ChatUtils.MarkNickName(WriterOf(message));
        Body.Text = head;
        ClickableArea.SetSize(Body.PreferredSize.X, FontSize * 1.3f);
        ClickableArea.SceneObject.SetActive(!isSystem);
        if (ChatConfig.ShowDate)
            head += ChatUtils.MarkDate(message.CreationDateUTC);
        Body.Text = ChatUtils.AddColorTag(
            isSystem ? ChatConfig.SystemTextColor : ChatColorFactory.GetProfileColor(message.Sender!.ProfileID),
            $"{head}{(isSystem ? "" : TagOf(message))} {Content(message)}"
        );
        ResizeBody(message);
    }

    void ResizeBody(ChatMessage message)
    {
        var height = Body.HeightWithin(Width - 2f * MarginX);
        if (SlotDrawer.SceneObject.ActiveSelf)
        {
            var size = message.ContentType == MessageContent.STICKER ? StickerSize : ItemSize;
            SlotDrawer.Sized(size, size).At(0f, 1f, MarginX + Body.PreferredSize.X + 4f, -MarginY);
            height = size;
        }
        // Beside a picture, the text is centered vertically, and so is the clickable name in it.
        ClickableArea.At(0f, 1f, MarginX, SlotDrawer.SceneObject.ActiveSelf ? (ClickableArea.Size.Y - height) / 2f - MarginY : -MarginY);
        this.Sized(0f, height + 2f * MarginY);
    }

    internal static void Build(RectTransform root)
    {
        var line = root.SceneObject.AddComponent<SimpleChatMessage>();
        var ground = BuildBackground(root, line);
        line.Body = Kit.Text(ground, "", FontSize, "Text").Filling(MarginX, MarginY, MarginX, MarginY);
        line.ClickableArea = BuildNameArea(ground, line).At(0f, 1f, MarginX, -MarginY);
        line.SlotDrawer = BuildPicture(ground, line);
    }
}
