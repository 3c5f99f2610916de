using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A tab for a category of items. Its value is the category's ID, which the text tables translate.</summary>
public sealed class CategoryTab : BaseTab<string>
{
    const float Margin = 12f;
    const float MinWidth = 168f;
    const float Height = 60f;

    /// <summary>Widens the tab for a long name. The row of tabs scrolls.</summary>
    public void FitName() => this.Sized(MathF.Max(Title!.PreferredSize.X + 2f * Margin, MinWidth), Height);

    internal static void Build(RectTransform root)
    {
        var ground = Kit.Fill(root, "Ground", Palette.Card with { A = 0f }, Sizes.Radius).Filling();
        var mark = Kit.Fill(ground, "Mark", Palette.Raised, Sizes.Radius).Filling();
        mark.CatchesPointer = false;
        var name = Kit.Text(ground, "", 24f, "Name", isBold: true, alignment: TextAlignment.Middle).Filling(Margin, 0f, Margin);
        name.Wraps = false;
        name.MinFontSize = 15f;
        root.Sized(MinWidth, Height);
        root.SceneObject.AddComponent<Toggle>(t => (t.TargetGraphic, t.Mark) = (ground, mark));
        root.SceneObject.AddComponent<CategoryTab>(t => t.Title = name);
    }
}
