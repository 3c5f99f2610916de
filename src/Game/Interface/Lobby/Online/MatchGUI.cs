namespace ZarnStudios;

/// <summary>One room in the lobby's list. A click selects it.</summary>
public sealed class MatchGUI : Component
{
    const int ShownLetters = 8;

    [Authored]
    public Toggle toggleButton = null!;

    [Authored]
    public TextLabel matchName = null!;

    [Authored]
    public TextLabel playerCount = null!;

    [Runtime]
    public Guid matchId { get; private set; }

    protected override void OnEnabled() => Hear(toggleButton.OnValueChanged, OnToggleClicked);

    public void SetMatchInfo(MatchInfo info, string owner)
    {
        matchId = info.matchId;
        var name = info.matchName ?? "";
        matchName.Text = $"Match {name[..Math.Min(name.Length, ShownLetters)]} --- {matchId.ToString()[..ShownLetters]} --- {owner}";
        playerCount.Text = $"{info.players} / {info.maxPlayers}";
    }

    void OnToggleClicked(bool isOn) => OnlineGameSpawner.Instance!.SelectMatch(isOn ? matchId : Guid.Empty);

    public static MatchGUI Add(Component list, ToggleGroup group)
    {
        var row = Kit.ListRow(list, "", icon: Icons.Flag, name: "Room");
        var name = row.GetComponentInChildren<TextLabel>(includeInactive: true)!;
        name.ReadsMarkup = false;
        name.Truncates = true;
        var count = Kit.Text(row, "", Sizes.Body, "Players", isBold: true);
        var ground = row.GetComponent<Image>()!;
        var mark = Kit.Fill(ground, "Chosen", Palette.Accent, 4f);
        mark.SceneObject.AddComponent<LayoutElement>(static e => e.IsIgnored = true);
        mark.Sized(8f, Sizes.RowHeight - 16f).At(0f, 0.5f, 6f);
        var toggle = ground.SceneObject.AddComponent<Toggle>(t => (t.TargetGraphic, t.Mark, t.Group) = (ground, mark, group));
        return ground.SceneObject.AddComponent<MatchGUI>(m => (m.toggleButton, m.matchName, m.playerCount) = (toggle, name, count));
    }
}
