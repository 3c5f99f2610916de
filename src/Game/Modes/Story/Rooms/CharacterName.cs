namespace ZarnStudios;

/// <summary>Names who stands over his bars. The story's friend waits in his cell, comes along once it is open, and leaves in the player's
/// car.</summary>
public sealed class CharacterName : Component, ICharacterName
{
    public const string Friend = "Friend";

    public string DisplayName = "";
    string ICharacterName.CharacterName => DisplayName;

    protected override void OnEnabled()
    {
        if (DisplayName != Friend) return;
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, Story1FriendsUnlocked);
        Hear(Events.UIGamePlay.Story1DriveCar, Story1DriveCar);
    }

    void Story1FriendsUnlocked()
    {
        if (GetComponent<AIFormation>() is { } way) way.Leader = Characters.MainPlayer.Object.Alive()?.GetComponent<AIFormation>();
    }

    void Story1DriveCar() => SceneObject.SetActive(false);
}
