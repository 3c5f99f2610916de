using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Brings the player's car to where the escape route begins. If the mission starts at the wheel, the player sits in it.</summary>
public sealed class EscapeCar(MatchServer matches, CarRequest wish) : DriveStart(matches, wish)
{
    public override async Task Run()
    {
        var missions = StoryModeManager.Instance.Alive() ?? throw new InvalidOperationException("There is no story here.");
        var mission = missions.storyObjectPrefab.Alive()?.storyClass;
        var place = mission?.carPosition.Alive() ?? throw new InvalidOperationException("The mission has no place for a car.");
        await CarModels.Prepare(Request.CarItemId);
        await Delay.NextFrame(Request.Match);
        var car = SpawnOwnCar(place);
        Events.UIGamePlay.SpawnedGPCar.Call(Request.CarItemId);
        await WaitForLooks();
        if (mission.StartsAtWheel)
        {
            await TakeCar(car);
            return;
        }
        await LetSettle(car.GetComponent<RigidBody>()!);
        if (mission.design.Building == MissionBuilding.PoliceOffice)
            Events.UIGamePlay.Story1SpawnCar.Call(car);
        else
            Events.UIGamePlay.Story2SpawnCar.Call(car);
    }
}
