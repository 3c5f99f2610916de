namespace Nimbo.UI;

/// <summary>A message in a bubble below its sender's name. The player's own messages are on the right.</summary>
public sealed class BubbleChatMessage : ChatLine
{
    const float AvatarSize = 60f;
    const float AvatarColumnWidth = AvatarSize + 14f;
    const float HeadHeight = 32f;
    const float FontSize = 26f;
    const float MarginX = 20f;
    const float MarginY = 12f;
    const float MaxWidthShare = 0.72f;

    public float SlotSize = 100f;

    [Authored]
    public TextLabel Nickname = null!;

    [Authored]
    public TextLabel Date = null!;

    [Authored]
    public Image Bubble = null!;

    [Authored]
    public AvatarDrawer Avatar = null!;

    [Authored]
    public RectTransform ClickableArea = null!;

    protected override void Draw(ChatMessage message)
    {
        var isSystem = message.Target == ChatTarget.SYSTEM;
        var isOwn = !isSystem && message.Sender!.ProfileID == Profile.ProfileID;
        if (isSystem)
            Bubble.Color = ChatConfig.SystemBubbleColor;
        else
            Bubble.Color = isOwn ? ChatConfig.OwnerBubbleColor : Palette.Card;
        Nickname.Text = isSystem
            ? WriterOf(message)
            : ChatUtils.AddColorTag(ChatColorFactory.GetProfileColor(message.Sender!.ProfileID), WriterOf(message));
        Date.Text = isSystem || ChatConfig.ShowDate ? ChatUtils.Local(message.CreationDateUTC).Localized() : "";
        if (isSystem)
            Avatar.DisplayDefaultAvatar();
        else
        {
            Avatar.LoadProfileAvatar(message.Sender!.ProfileID, message.Sender.Avatar);
            Avatar.SetClickable(message.Sender.ProfileID);
        }
        Body.Color = ChatConfig.BubbleTextColor;
        var tag = message.State == MessageState.DELETED ? "" : TagOf(message);
        Body.Text = tag.Length > 0 ? $"{tag} {Content(message)}" : Content(message);
        ResizeBody(isOwn);
    }

    void ResizeBody(bool isOwn)
    {
        var maxWidth = (Width - AvatarColumnWidth) * MaxWidthShare;
        // Leave room for rounding, so that a line that fits exactly doesn't wrap.
        var width = MathF.Min(Body.PreferredSize.X + 1f, maxWidth - 2f * MarginX);
        var height = Body.Text.Length > 0 ? Body.HeightWithin(width) : 0f;
        if (SlotDrawer.SceneObject.ActiveSelf)
        {
            SlotDrawer.Sized(SlotSize, SlotSize).At(0f, 0f, MarginX, MarginY);
            width = MathF.Max(width, SlotSize);
            height += SlotSize;
        }
        var (bubbleWidth, bubbleHeight) = (width + 2f * MarginX, height + 2f * MarginY);
        var side = isOwn ? 1f : 0f;
        Avatar.Transform.Parent!.SceneObject.SetActive(!isOwn);
        var start = isOwn ? 8f : AvatarColumnWidth;
        var nameWidth = Nickname.PreferredSize.X;
        Place(Bubble.RectOf(), start, HeadHeight, bubbleWidth, bubbleHeight);
        Place(Nickname.RectOf(), start, 0f, nameWidth, HeadHeight);
        Place(ClickableArea, start, 0f, nameWidth, HeadHeight);
        Place(Date.RectOf(), start + nameWidth + 14f, 0f, Date.PreferredSize.X, HeadHeight);
        this.Sized(0f, HeadHeight + bubbleHeight + 4f);

        void Place(RectTransform rect, float fromSide, float fromTop, float ownWidth, float ownHeight) =>
            rect.Pin(new(side, 1f), new(isOwn ? -fromSide : fromSide, -fromTop), new(ownWidth, ownHeight));
    }

    internal static void Build(RectTransform root)
    {
        var line = root.SceneObject.AddComponent<BubbleChatMessage>();
        var ground = BuildBackground(root, line);
        line.Avatar = AvatarDrawer.AddFramed(ground, AvatarSize, opensCard: true);
        line.Avatar.Transform.Parent!.GetComponent<Image>()!.At(0f, 1f, 2f, -6f);
        line.Nickname = Kit.Text(ground, "", Sizes.Caption, "Writer", isBold: true);
        line.Date = Kit.Text(ground, "", 19f, "Date", color: Palette.Muted);
        line.Nickname.Wraps = false;
        line.Date.Wraps = false;
        line.Bubble = Kit.Fill(ground, "Bubble", Palette.Card, 20f);
        line.Bubble.CatchesPointer = false;
        line.Body = Kit.Text(line.Bubble, "", FontSize, "Text").Filling(MarginX, MarginY, MarginX, MarginY);
        line.Body.Alignment = TextAlignment.TopLeft;
        line.SlotDrawer = BuildPicture(line.Bubble, line);
        line.ClickableArea = BuildNameArea(ground, line);
    }
}
