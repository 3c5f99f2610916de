namespace Nimbo.UI;

public sealed partial class ComplexAvatarSelector
{
    internal const float Height = 404f;
    const float PreviewSize = 250f;
    const float ColorSize = 76f;
    const float ColorGap = 14f;
    const float Margin = 24f;
    const int ColorColumns = 4;

    internal static ComplexAvatarSelector Add(Component parent)
    {
        var area = Kit.Area(parent, "Layers").Filling(Margin, Margin, Margin, 12f);
        var tabs = Kit.Tabs(area, "Shield", "Pattern", "Emblem");
        ((RectTransform)tabs[0].Transform.Parent!).Pin(new(0f, 1f), default, new(640f, 68f));
        var listener = area.SceneObject.AddComponent<ComplexAvatarTabListener>();
        for (var i = 0; i < tabs.Length; i++)
        {
            var part = Parts[i];
            tabs[i].SceneObject.AddComponent<ComplexAvatarTab>(t => t.TabType = part);
        }
        listener.AllTabs = [.. tabs.Select(static tab => tab.SceneObject)];

        const float middle = (PreviewSize - Sizes.ButtonHeight) / 2f;
        const float beside = Sizes.ButtonHeight + 20f;
        var preview = Kit.Area(area, "Preview").Sized(PreviewSize, PreviewSize).At(0f, 0f, beside);
        var colors = Kit.Grid(area, ColorSize, ColorSize, "Colors", ColorGap, ColorColumns)
            .Sized(ColorColumns * (ColorSize + ColorGap) - ColorGap, 3f * (ColorSize + ColorGap) - ColorGap)
            .At(1f, 0f);
        var selector = area.SceneObject.AddComponent<ComplexAvatarSelector>(s =>
            (s.Layers, s.TabListener, s.ColorButtonsRoot) = (BadgeLayers.Add(preview), listener, colors.Transform)
        );
        Kit.IconButton(area, ZarnKit.Icons.Left, "Previous").At(0f, 0f, 0f, middle).Calls(selector, nameof(SelectLeftHandler));
        Kit.IconButton(area, ZarnKit.Icons.Right, "Next")
            .At(0f, 0f, beside + PreviewSize + 20f, middle)
            .Calls(selector, nameof(SelectRightHandler));
        return selector;
    }

    internal static void BuildColor(RectTransform root)
    {
        var ground = root.SceneObject.AddComponent<Image>(i => i.CornerRadius = Sizes.Radius);
        Kit.Clickable(ground);
        var edge = Kit.Fill(ground, "Edge", Palette.Text with { A = 0.3f }, Sizes.Radius).Filling(); // Keeps dark colors visible.
        edge.OutlineWidth = 2f;
        edge.CatchesPointer = false;
    }
}
