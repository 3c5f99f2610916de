namespace Nimbo.UI;

public sealed partial class RouletteWindow
{
    internal static void Build(RectTransform root)
    {
        const float width = 1500f;
        const float height = 640f;
        const float stripHeight = RouletteSlot.Height + 16f;
        const float markWidth = 44f;
        var page = Kit.Page(root, "PRIZE WHEEL", width, height);
        var strip = Kit.RowList(page.Content, "Sectors", 16f);
        strip.Horizontal = false; // The player can't drag it.
        strip.Content!.GetComponent<HorizontalLayout>()!.Padding = new(8f);
        (strip.RectOf().AnchorMin, strip.RectOf().AnchorMax, strip.RectOf().Pivot) = (new(0f, 1f), new(1f, 1f), new(0.5f, 1f));
        (strip.RectOf().SizeDelta, strip.RectOf().AnchoredPosition) = (new(-24f, stripHeight), new(0f, -34f));
        AddShade(0f);
        AddShade(1f);
        AddMark(isAbove: true);
        AddMark(isAbove: false);

        var spin = Kit.Button(page.Content, "Spin", ButtonStyle.Accent).Sized(460f, 100f).At(0.5f, 0f, 0f, 48f).AsMain();
        var text = spin.GetComponentInChildren<TextLabel>(includeInactive: true)!;
        text.FontSize = 34f;
        text.HasEvenDigits = true;
        text.SceneObject.AddComponent<CountdownLabel>();
        var window = root.SceneObject.AddComponent<RouletteWindow>(w =>
        {
            w.Scroller = strip.Rows<RouletteScroller>(0);
            w.Scroller.Direction = Core.ScrollerSide.HORISONTAL;
            w.SpinButton = spin;
            w.SpinText = text;
        });
        spin.Calls(window, nameof(OnSpinClick));
        page.Back.Calls(window, nameof(OnCloseWindow));

        // Fades out the sectors toward both ends.
        void AddShade(float side)
        {
            for (var i = 0; i < 6; i++)
            {
                var shade = Kit.Fill(page.Content, "Shade", Palette.Card with { A = 0.16f })
                    .Sized(40f * (6 - i), stripHeight)
                    .At(side, 1f, side == 0f ? 12f : -12f, -34f);
                shade.CatchesPointer = false;
            }
        }

        void AddMark(bool isAbove)
        {
            var mark = Kit.Icon(page.Content, isAbove ? PointsDown : PointsUp, markWidth, Palette.Accent)
                .At(0.5f, 1f, 0f, isAbove ? -4f : -34f - stripHeight + 14f);
            mark.Name = "Marker";
        }
    }

    static readonly Sprite PointsDown = Triangle(3f, 20f);
    static readonly Sprite PointsUp = Triangle(21f, 4f);

    static Sprite Triangle(float foot, float top)
    {
        var picture = new VectorPicture("Marker");
        picture.Polygon(2f, foot, 22f, foot, 12f, top);
        return new(picture) { Name = "Marker" };
    }
}
