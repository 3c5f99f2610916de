namespace Nimbo.UI;

/// <summary>The players of a match in teams, with a block for each team.</summary>
public sealed class TeamPreview : MatchmakingPreview
{
    [Authored]
    public RectTransform Root = null!;

    /// <summary>The players by team ID, in the order of the match.</summary>
    [Runtime]
    public Dictionary<string, List<NimboMatchmakingPlayer>> TeamList { get; private set; } = [];

    public override void Draw(NimboStartMatchResult match)
    {
        TeamList = match.Players.GroupBy(static player => player.Team).ToDictionary(static team => team.Key, static team => team.ToList());
        TransformUtils.Clear(Root);
        var template = NimboScriptable.Get<MatchmakingPrefabs>().TeamLayer;
        var number = 0;
        foreach (var team in match.Players.Select(static player => player.Team).Distinct())
        {
            var block = SceneObject.Instantiate(template, Root).GetComponent<MatchmakingTeamLayer>()!;
            block.Paint(number++);
            block.DrawTeam(TeamList[team], team);
        }
    }

    internal static void Build(RectTransform root) => Add<TeamPreview>(root, "YOUR MATCH", preview =>
        {
            var row = Kit.Row(root, "Teams", 60f).Sized(1760f, MatchmakingTeamLayer.Height).At(0.5f, 0.5f, 0f, 40f);
            row.Alignment = TextAlignment.Middle;
            row.FillsAcross = false;
            preview.Root = row.RectOf();
        });
}
