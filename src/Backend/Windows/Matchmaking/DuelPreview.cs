namespace Nimbo.UI;

/// <summary>Two players, face to face.</summary>
public sealed class DuelPreview : MatchmakingPreview
{
    const float PictureSize = 340f;
    const float FromMiddle = 400f;
    const float SlidesFrom = 700f;

    [Authored]
    public MatchmakingPreviewPlayer[] PlayersPreview = [];

    public override void Draw(NimboStartMatchResult match)
    {
        for (var i = 0; i < PlayersPreview.Length; i++)
        {
            if (i < match.Players.Count)
                PlayersPreview[i].DrawUser(match.Players[i]);
            else
                PlayersPreview[i].Clear();
        }
    }

    internal static void Build(RectTransform root) => Add<DuelPreview>(root, "DUEL", preview =>
        {
            preview.PlayersPreview = [Place("First", -1f), Place("Second", 1f)];
            var versus = Kit.Text(root, "VS", 150f, "Versus", isBold: true, frame: "<i>{0}</i>", alignment: TextAlignment.Middle);
            versus.Sized(320f, 190f).At(0.5f, 0.5f, 0f, 70f);

            MatchmakingPreviewPlayer Place(string name, float side)
            {
                var place = Kit.Area(root, name)
                    .Sized(MatchmakingPreviewPlayer.WidthFor(PictureSize), MatchmakingPreviewPlayer.HeightFor(PictureSize))
                    .At(0.5f, 0.5f, side * FromMiddle, 40f)
                    .SlidingIn(side * SlidesFrom);
                return MatchmakingPreviewPlayer.Add(place, PictureSize);
            }
        });
}
