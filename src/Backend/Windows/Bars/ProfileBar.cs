namespace Nimbo;

/// <summary>Name and level of the signed-in player.</summary>
public sealed class ProfileBar : Component
{
    [Authored] public TextLabel PlayerName = null!;
    [Authored] public TextLabel Level = null!;

    protected override void OnEnabled()
    {
        var profile = NimboModule.Get<NimboProfileModule>();
        Hear(profile.OnPlayerExperienceUpdated, OnExperience);
        Hear(profile.OnDisplayNameUpdated, OnName);
        Show();
    }

    void OnExperience(NimboLevelDataResult result) => Show();
    void OnName(NimboUpdateDisplayNameResult result) => Show();

    void Show()
    {
        var profile = NimboModule.Get<NimboProfileModule>();
        PlayerName.Text = profile.DisplayName;
        Level.Text = $"Lvl {profile.CachedLevelInfo.CurrentLevel}";
    }
}
