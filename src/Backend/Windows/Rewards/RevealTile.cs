using System.Numerics;

namespace Nimbo.UI;

/// <summary>A tile that pops up; behind a rare thing there is light.</summary>
public sealed class RevealTile : Component
{
    [Authored]
    public SimpleIcon Icon = null!;

    [Authored]
    public Image Light = null!;

    /// <summary>An item's id or a currency's code.</summary>
    [Runtime]
    public string Thing = "";

    Color? Shine => Rarity.LightOf(Thing);
    public bool IsRare => Shine is not null;

    public void PopUp(float seconds)
    {
        Light.SceneObject.SetActive(IsRare);
        Light.Color = (Shine ?? Color.White) with { A = 0f };
        Tween.Stop(this);
        Tween.Progress(seconds, Show).Unscaled().For(this);
    }

    /// <summary>At once as it is at the end.</summary>
    public void Stand()
    {
        Tween.Stop(this);
        Light.SceneObject.SetActive(IsRare);
        Light.Color = Shine ?? Color.White;
        Show(1f);
    }

    void Show(float share)
    {
        Transform.LocalScale = new Vector3(Easings.OutBack(share));
        Light.Color = Light.Color with { A = 0.75f * share };
    }

    internal static void Build(RectTransform root)
    {
        var light = Kit.Icon(root, Glows.Light, 330f).At(0.5f, 0.5f).Named("Light").Hidden();
        light.SceneObject.AddComponent<LayoutElement>(e => e.IsIgnored = true);
        SimpleIcon.Build(root);
        var icon = root.GetComponent<SimpleIcon>()!;
        root.SceneObject.AddComponent<RevealTile>(t => (t.Icon, t.Light) = (icon, light));
    }
}
