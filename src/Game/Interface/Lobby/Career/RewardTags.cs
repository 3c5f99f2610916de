using Nimbo;

namespace ZarnStudios;

/// <summary>The cash and experience that a run pays, in the upper right corner of its card.</summary>
public sealed class RewardTags : Component
{
    [Authored]
    public TextLabel Cash = null!;

    [Authored]
    public TextLabel Experience = null!;

    public void Show(int cash, int experience)
    {
        Cash.Text = PriceConvert.PriceConverter(cash);
        Experience.Text = PriceConvert.PriceConverter(experience);
    }

    public static RewardTags Add(PhotoCard card)
    {
        var (cash, experience) = (Tag(Icons.Cash, Palette.Cash, "Cash"), Tag(Icons.Star, Palette.Gold, "Experience"));
        return card.Corner.SceneObject.AddComponent<RewardTags>(r => (r.Cash, r.Experience) = (cash, experience));

        TextLabel Tag(Sprite icon, Color color, string name)
        {
            var label = Kit.Amount(card.Corner, icon, color, "0", name);
            var plate = label.Transform.Parent!.GetComponent<Image>()!.Sized(0f, 40f);
            plate.Color = Palette.BackLow with { A = 0.72f };
            label.FontSize = 24f;
            return label;
        }
    }
}
