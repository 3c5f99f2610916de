namespace ZarnStudios;

/// <summary>A card with a rival's picture and name.</summary>
public sealed class LD1Prefab : Component
{
    [Authored]
    public TextLabel nameText = null!;

    [Authored]
    public Image iconImage = null!;

    /// <summary>Shows a rival, with a default icon if there's no picture.</summary>
    public void Init(Sprite? icon, string name) => (iconImage.Sprite, nameText.Text) = (icon ?? Icons.Person, name);

    public static LD1Prefab Add(Component parent)
    {
        var card = Kit.Card(parent, "Rival").Sized(340f, 400f);
        var face = Kit.Icon(card, Icons.Person, 210f).At(0.5f, 1f, 0f, -46f).Named("Face");
        var name = Kit.Text(card, "", Sizes.Heading, "Name", isBold: true, alignment: TextAlignment.Middle)
            .Sized(300f, 50f)
            .At(0.5f, 0f, 0f, 50f)
            .ForName(18f);
        return card.SceneObject.AddComponent<LD1Prefab>(r => (r.nameText, r.iconImage) = (name, face));
    }
}
