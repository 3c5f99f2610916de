using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>One sector of the wheel.</summary>
public sealed class RouletteSlot : Component, IScrollableItem<RoulettePosition>
{
    internal const float Width = 200f;
    internal const float Height = 250f;

    [Authored]
    public Image Icon = null!;

    /// <summary>Highlight of the sector that was won.</summary>
    [Authored]
    public Image Background = null!;

    [Authored]
    public TextLabel DisplayName = null!;

    [Runtime]
    public RoulettePosition Position { get; private set; } = null!;
    public string ID => Position.ID;

    public void Display(RoulettePosition position)
    {
        Position = position;
        (Icon.Sprite, Icon.Enabled) = (AvatarUtils.GetSprite(position), AvatarUtils.GetSprite(position));
        DisplayName.Say(position.DisplayName);
        ToDefault();
    }

    public void ToDefault() => Background.Enabled = false;

    public void Activate() => Background.Enabled = true;

    internal static void Build(RectTransform root)
    {
        var card = Kit.Card(root, "Ground").Filling();
        var won = Kit.Fill(card, "Won", Palette.Accent, Sizes.Radius).Filling();
        won.LowerColor = Palette.AccentLow;
        var icon = Kit.Icon(card, Icons.Gift, 116f, Color.White).At(0.5f, 1f, 0f, -36f).Named("Icon");
        var name = Kit.Text(card, "", 26f, "Name", isBold: true, alignment: TextAlignment.Middle)
            .Sized(Width - 20f, 40f)
            .At(0.5f, 0f, 0f, 26f);
        name.Wraps = false;
        name.MinFontSize = 15f;
        card.CatchesPointer = false;
        won.CatchesPointer = false;
        root.Sized(Width, Height);
        root.SceneObject.AddComponent<RouletteSlot>(s => (s.Icon, s.Background, s.DisplayName) = (icon, won, name));
    }
}
