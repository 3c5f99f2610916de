using System.Numerics;

namespace Nimbo.UI;

public sealed partial class StoreItem
{
    internal const float Width = 250f;
    internal const float Height = 312f;

    /// <summary>Background colors of special stores.</summary>
    static readonly Dictionary<string, Color> BackgroundColors = new()
    {
        ["store114"] = Color.Parse("#4A3410"),
        ["store115"] = Color.Parse("#123E2C"),
    };

    static Color BackgroundOf(string store) => BackgroundColors.GetValueOrDefault(store, Palette.Card);

    /// <summary>Enlarges the icon for a moment after a purchase.</summary>
    void AnimatePurchase()
    {
        const float higher = 0.35f;
        const float seconds = 0.3f;
        Tween.Stop(Icon);
        Tween
            .Progress(seconds, share => Icon.Transform.LocalScale = new Vector3(1f + higher * MathF.Sin(share * MathF.PI)))
            .Unscaled()
            .For(Icon);
    }

    internal static void Build(RectTransform root)
    {
        root.Sized(Width, Height);
        var ground = Kit.Card(root, "Ground").Filling();
        var icon = Kit.Icon(ground, Icons.Gift, 108f, Color.White).At(0.5f, 1f, 0f, -20f).Named("Icon");
        icon.RectOf().Pivot = new(0.5f, 0.5f);
        icon.RectOf().AnchoredPosition = new(0f, -66f);
        var count = Kit.Text(ground, "", Sizes.Caption, "Count", isBold: true, color: Palette.Muted, alignment: TextAlignment.Right)
            .Sized(130f, 30f)
            .At(1f, 1f, -14f, -10f);
        count.Wraps = false;
        count.MinFontSize = 15f;
        var contents = Kit.IconButton(ground, Icons.Info, "Contents", ButtonStyle.Quiet, 52f).At(0f, 1f, 6f, -6f);
        var name = Line("Name", 24f, Palette.Text, 122f, 32f, isBold: true);
        var description = Line("Description", 18f, Palette.Muted, 154f, 44f);
        description.Wraps = true;
        description.LineSpacing = 1f;
        var limit = Line("Limit", 18f, Palette.Gold, 200f, 24f);
        limit.HasEvenDigits = true;
        limit.SceneObject.AddComponent<CountdownLabel>();
        var prices = Kit.Row(ground, "Prices", 8f).Sized(Width - 28f, 66f).At(0.5f, 0f, 0f, 14f);
        var price = StorePurchaseButton.Add(prices, style: ButtonStyle.Normal).Growing().Hidden();
        var owned = Kit.OwnedTag(ground, Sizes.Caption).Sized(Width - 28f, 66f).At(0.5f, 0f, 0f, 14f);
        owned.Alignment = TextAlignment.Middle;
        var item = root.SceneObject.AddComponent<StoreItem>(i =>
        {
            i.ContentsButton = contents;
            i.DisplayName = name;
            i.Description = description;
            i.Notification = limit;
            i.Count = count;
            i.Owned = owned.SceneObject;
            i.Icon = icon;
            i.bg = ground;
            i.PriceRoot = prices.Transform;
            i.PriceButton = price;
        });
        contents.Calls(item, nameof(ShowContents));

        TextLabel Line(string called, float size, Color color, float top, float height, bool isBold = false)
        {
            var label = Kit.Text(ground, "", size, called, isBold, color, TextAlignment.Middle)
                .Sized(Width - 24f, height)
                .At(0.5f, 1f, 0f, -top);
            label.Wraps = false;
            label.MinFontSize = 13f;
            return label;
        }
    }
}
