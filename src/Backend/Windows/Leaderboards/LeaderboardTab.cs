namespace Nimbo.UI;

/// <summary>Defines which leaderboard the toggle on the same object shows.</summary>
public sealed class LeaderboardTab : Component
{
    public LeaderboardTabType TabType;
    public LeaderboardView TabView;
    public string StatisticName = "";
    public string TitleText = "";

    /// <summary>Number of rows to request.</summary>
    public int MaxCount;

    public event Action<LeaderboardTab>? OnTabSelected;

    [Runtime]
    Toggle? toggle;

    public TextLabel TitleLabel => GetComponentInChildren<TextLabel>(includeInactive: true)!;
    public Toggle Toggle => toggle ??= GetComponent<Toggle>()!;
    public bool IsActive => Toggle.IsOn;

    protected override void OnStart()
    {
        Toggle.OnValueChanged.AddListener(OnToggleChanged);
        DrawTab();
    }

    protected override void OnDestroyed()
    {
        if (toggle)
            toggle!.OnValueChanged.RemoveListener(OnToggleChanged);
    }

    public void DrawTab() => TitleLabel.Say(TitleText);

    public void OnToggleChanged(bool on)
    {
        if (on)
            OnTabSelected?.Invoke(this);
    }
}
