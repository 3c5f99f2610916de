using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// Brings the player into the city for a mission: on foot in front of the building, or at the wheel. The player gets control when
/// everything is in place.
/// </summary>
public sealed class StoryStart(MatchServer matches, CarRequest wish) : DriveStart(matches, wish)
{
    public override async Task Run()
    {
        var missions = StoryModeManager.Instance.Alive() ?? throw new InvalidOperationException("There is no story here.");
        var mission = missions.storyObjectPrefab.Alive()
            ?? throw new InvalidOperationException($"Mission {missions.tmpStoryIndex} can't be set up.");
        var player = Request.Player.Player.Alive()?.GetComponent<Player>();
        if (player)
            player.Hold(true);

        await PolicePatrols.Bring(mission, missions.tmpStoryDiff);
        if (player && !mission.storyClass.StartsAtWheel)
            await StoryPeople.Bring(mission, player.SceneObject, Request.MatchId, missions.tmpStoryDiff);
        if (mission.storyClass.StartsAtWheel)
            await TakeWheel();
        var playerObject = Request.Player.Player.Alive() ?? throw new InvalidOperationException("The mission has no player.");
        await Arrival.Wait(playerObject);
        if (mission.storyClass.StartsAtWheel)
            await LetSettle(playerObject.GetComponent<RigidBody>()!);
        await ComicPage.Read(Request.Match);
        if (!mission)
            return; // The player has returned to the garage.
        Events.UIGamePlay.StorySkipButtonClicked.Call();

        Arrival.Show();
        if (mission.storyClass.StartsAtWheel)
            playerObject.GetComponent<Vehicle>()!.RunEngine();
        ComicPage.TurnOver();
        await StoryShots.Play(mission.storyClass.design.Shots, playerObject.Transform);
        if (!mission)
            return;
        if (mission.storyClass.StartsAtWheel)
            playerObject.GetComponent<TankControllerBase>()!.LetGo();
        else
            Walk(player!);
        missions.Introduce();
        missions.Begin();
        // If this was a retry, forget that now. Otherwise, the next mission would also skip its shots.
        if (ResetManager.Instance.Alive() is { } reset)
            reset.ForgetMissions();
    }

    /// <summary>
    /// Requests the player's car, and waits until the player sits in it. If <see cref="EscapeCar"/> fails, it ends the match, and the wait
    /// with it.
    /// </summary>
    async Task TakeWheel()
    {
        Events.UIGamePlay.Story3ChangeCamera.Call();
        await Delay.Until(() => Request.Player.Player.Alive()?.GetComponent<Vehicle>() is not null, float.PositiveInfinity, Request.Match);
    }

    static void Walk(Player player)
    {
        // The car's camera stays on until it's turned off here.
        if (GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive() is { } driving)
            driving.SceneObject.SetActive(false);
        GamePlayManager.Instance!.onVehicle = false;
        player.Hold(false);
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.ShowGPPanel();
    }
}
