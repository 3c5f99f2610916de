namespace ZarnStudios;

/// <summary>Opens one category of the paint shop.</summary>
public sealed class CustomizeParentPrefab : Component
{
    public const float Width = 200f;
    public const float Height = 72f;

    public string customizeCatalogStr = "";

    [Authored]
    public SceneObject selectedGO = null!;

    protected override void OnEnabled() =>
        Hear(GetComponent<Button>()!.OnClick, () => CustomizePanel.Instance.Alive()?.Open(customizeCatalogStr));

    public static CustomizeParentPrefab Add(Component column, string category, string name)
    {
        var glass = Kit.Glass(column, name).Sized(Width, Height);
        glass.CornerRadius = Sizes.Radius;
        var label = Kit.Text(glass, name, 22f, isBold: true).Filling(18f, 0f, 10f, 0f);
        label.Wraps = false;
        label.MinFontSize = 13f;
        var edge = Kit.Fill(glass, "Selected", Palette.Accent, Sizes.Radius + 2f).FillingAll(-2f);
        edge.OutlineWidth = 4f;
        edge.CatchesPointer = false;
        edge.Hidden();
        return Kit.Clickable(glass)
            .SceneObject.AddComponent<CustomizeParentPrefab>(b => (b.customizeCatalogStr, b.selectedGO) = (category, edge.SceneObject));
    }
}
