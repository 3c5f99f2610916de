namespace Nimbo.UI;

/// <summary>The players of a match without teams, side by side.</summary>
public sealed class SinglePreview : MatchmakingPreview
{
    [Authored]
    public RectTransform Root = null!;

    public override void Draw(NimboStartMatchResult match)
    {
        TransformUtils.Clear(Root);
        foreach (var player in match.Players)
            MatchmakingPreviewPlayer.Spawn(Root, player);
    }

    internal static void Build(RectTransform root) => Add<SinglePreview>(root, "YOUR OPPONENTS", preview =>
        {
            var row = Kit.Row(root, "Players", Sizes.WideGap)
                .Sized(1700f, MatchmakingPreviewPlayer.HeightFor(MatchmakingPreviewPlayer.CardPicture))
                .At(0.5f, 0.5f, 0f, 40f);
            row.Alignment = TextAlignment.Middle;
            row.FillsAcross = false;
            preview.Root = row.RectOf();
        });
}
