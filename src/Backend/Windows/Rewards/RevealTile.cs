using System.Numerics;

namespace Nimbo.UI;

/// <summary>A reward's tile that pops up, with a light behind rare rewards.</summary>
public sealed class RevealTile : Component
{
    [Authored]
    public SimpleIcon Icon = null!;

    [Authored]
    public Image Light = null!;

    /// <summary>ID of an item, or code of a currency.</summary>
    [Runtime]
    public string RewardID = "";

    Color? Shine => Rarity.LightOf(RewardID);
    public bool IsRare => Shine is not null;

    public void PopUp(float seconds)
    {
        Light.SceneObject.SetActive(IsRare);
        Light.Color = (Shine ?? Color.White) with { A = 0f };
        Tween.Stop(this);
        Tween.Progress(seconds, Show).Unscaled().For(this);
    }

    /// <summary>Shows the final state at once.</summary>
    public void SkipAnimation()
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
