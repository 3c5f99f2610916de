namespace Nimbo.UI;

/// <summary>A rank in a leaderboard. The top three are shown on a medal.</summary>
public sealed class PlaceDrawer : Component
{
    const float Size = 54f;
    static readonly Color[] medals = [Palette.Gold, Color.Parse("#C9D3E0"), Color.Parse("#D08A4E")];

    [Authored]
    public SceneObject[] Places = [];

    [Authored]
    public TextLabel PlaceText = null!;

    /// <param name="place">Rank, counted from 0.</param>
    public void Draw(int place)
    {
        Clear();
        var hasMedal = place >= 0 && place < Places.Length;
        if (hasMedal)
            Places[place].SetActive(true);
        PlaceText.Color = hasMedal ? Palette.BackLow : Palette.Muted;
        PlaceText.Text = (place + 1).ToString();
    }

    public void Clear()
    {
        foreach (var medal in Places)
            medal.SetActive(false);
        PlaceText.Text = "";
    }

    public static PlaceDrawer Add(Component line)
    {
        var area = Kit.Area(line, "Place").Sized(64f, Size);
        var places = medals
            .Select(
                (color, i) =>
                {
                    var medal = Kit.Fill(area, $"Medal {i + 1}", color, Size).Sized(Size, Size).At(0.5f, 0.5f).Hidden();
                    medal.CatchesPointer = false;
                    return medal.SceneObject;
                }
            )
            .ToArray();
        var number = Kit.Text(area, "", Sizes.Body, "Number", isBold: true, alignment: TextAlignment.Middle).Filling();
        number.Wraps = false;
        number.MinFontSize = 14f;
        return area.SceneObject.AddComponent<PlaceDrawer>(d => (d.Places, d.PlaceText) = (places, number));
    }
}
