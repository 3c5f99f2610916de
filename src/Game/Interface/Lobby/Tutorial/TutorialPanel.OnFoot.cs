namespace ZarnStudios;

/// <remarks>Hints for the missions on foot. Each is shown once, when the player needs it.</remarks>
public sealed partial class TutorialPanel
{
    const float MaxFootHintSeconds = 7f;

    /// <summary>Preference with the number of each hint that this player has seen or didn't need.</summary>
    static string KnownFootHints => "foot_hints " + PrefManager._Instance!.GetPlayfabID();

    [Runtime]
    FootHint? shownOnFoot;

    /// <summary>Hints that the player doesn't know yet. Null until the first mission on foot.</summary>
    [Runtime]
    List<FootHint>? unknownFootHints;

    /// <summary>
    /// The player's character while they can walk in a mission. Null at other times, and while the phone, the map, or another page covers the
    /// game.
    /// </summary>
    static CharacterMotor? MissionWalker =>
        GamePlayManager.Mode == GamePlayManager.GameModeEnum.story
        && StoryModeManager.Instance is { IsDestroyed: false, storyStarted: true, Step: < MissionStep.Driving }
        && CharacterGPPanel.Instance is { IsDestroyed: false, IsActiveAndEnabled: true }
        && GPCameraManager.Instance is { IsDestroyed: false, IsMapOpen: false }
        && Characters.MainPlayer.Motor is { IsDestroyed: false, isGetInCar: false, IsAlive: true } motor
            ? motor
            : null;

    void TeachOnFoot()
    {
        var walker = MissionWalker;
        if (shownOnFoot is { } shown)
        {
            if (walker && !shown.IsInputUsed && Time.Now < shownUntil)
                return;
            if (walker)
                Forget(shown);
            nextLook = Time.Now + SecondsBetweenHints;
            shownOnFoot = null;
            EndStep();
            return;
        }
        if (!walker || unknownFootHints is { Count: 0 })
            return;
        unknownFootHints ??= FindUnknownFootHints();
        for (var i = unknownFootHints.Count - 1; i >= 0; i--)
            if (unknownFootHints[i].IsInputUsed)
                Forget(unknownFootHints[i]);
        if (Time.Now < nextLook)
            return;
        nextLook = Time.Now + SecondsBetweenLooks;
        foreach (var next in unknownFootHints)
        {
            if (!next.IsNeeded(walker))
                continue;
            shownOnFoot = next;
            shownUntil = Time.Now + MaxFootHintSeconds;
            currentStep = next.Step;
            Say(next.Title, next.Text, place: HintPlace.BesideMap);
            hint.ShowKeys([next.KeyName], next.ControlName);
            Events.Analytics.ShowedTutorial.Call(next.Step);
            return;
        }
    }

    static List<FootHint> FindUnknownFootHints()
    {
        var known = Game.Current.Preferences.GetString(KnownFootHints);
        return [.. FootHint.All.Where(one => !known.Contains($"{one.Step}"))];
    }

    /// <summary>Never shows the hint again, in this session or a later one.</summary>
    void Forget(FootHint known)
    {
        unknownFootHints!.Remove(known);
        var preferences = Game.Current.Preferences;
        preferences.SetString(KnownFootHints, $"{preferences.GetString(KnownFootHints)} {known.Step}".Trim());
    }
}
