namespace Nimbo.UI;

/// <summary>The players of one team, below the team's name.</summary>
public sealed class MatchmakingTeamLayer : Component
{
    internal const float Height = 460f;
    const float HeadHeight = 84f;

    static readonly Color[] colors = [Palette.Bad, Palette.Gem, Palette.Gold, Palette.Good];

    [Authored]
    public TextLabel TeamLabel = null!;

    [Authored]
    public RectTransform Root = null!;

    [Authored]
    public Image Stripe = null!;

    public void DrawTeam(List<NimboMatchmakingPlayer> players, string teamID)
    {
        TeamLabel.Say(teamID);
        foreach (var player in players)
            MatchmakingPreviewPlayer.Spawn(Root, player);
    }

    /// <param name="number">Index of the team, from 0.</param>
    public static Color ColorOf(int number) => colors[number % colors.Length];

    internal void Paint(int number) => Stripe.Color = ColorOf(number);

    internal static void Build(RectTransform root)
    {
        const float width = 2f * MatchmakingPreviewPlayer.CardWidth + 3f * Sizes.Gap;
        root.Sized(width, Height);
        var ground = Kit.Panel(root, "Ground").Filling();
        var stripe = Kit.Fill(ground, "Stripe", colors[0], 5f);
        stripe.CatchesPointer = false;
        stripe.Sized(width - 2f * Sizes.Margin, 8f).At(0.5f, 1f, 0f, -HeadHeight + 12f);
        var name = Kit.Text(ground, "", Sizes.Heading, "Team", isBold: true, alignment: TextAlignment.Middle)
            .Sized(width - 2f * Sizes.Margin, 50f)
            .At(0.5f, 1f, 0f, -16f);
        name.Wraps = false;
        name.MinFontSize = 20f;
        var row = Kit.Row(ground, "Players", Sizes.Gap).Filling(Sizes.Gap, Sizes.Gap, Sizes.Gap, HeadHeight);
        row.Alignment = TextAlignment.Middle;
        row.FillsAcross = false;
        root.SceneObject.AddComponent<MatchmakingTeamLayer>(t => (t.TeamLabel, t.Root, t.Stripe) = (name, row.RectOf(), stripe));
    }
}
