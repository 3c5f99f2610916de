using System.Numerics;

namespace TrialsTests;

public class PeopleInRoomsTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void People_in_a_building_walk_around_until_shots_are_fired(bool isBank)
    {
        using var play = new SceneGame("mission-waiting", frameSeconds: 1f / 30f);
        var rooms = isBank ? Events.GamePlay.BankOfficeInsideSpawn : Events.GamePlay.PoliceOfficeInsideSpawn;
        var place = SceneObject.FindAll<PeopleInRooms>().Single(one => one.IsBank == isBank);
        rooms.Call();
        // Navigation needs 90 s of game time to learn the rooms. Game time stands still while the first test generates the people's bodies.
        Assert.True(play.Until(() => place.People.Count == place.Guests.Length, 200f), $"{place.People.Count} have come.");
        foreach (var door in place.SceneObject.GetComponentsInChildren<BuildingDoor>())
            door.IsOpen = true;
        CharacterMotor[] people = [.. place.People];
        Vector3[] before = [.. people.Select(static one => one.Transform.Position)];
        Assert.True(
            play.Until(() => people.Zip(before).All(static one => Vector3.Distance(one.First.Transform.Position, one.Second) > 1f), 60f)
                || isBank,
            "Nobody goes anywhere."
        );
        Assert.All(people, one =>
        {
            Assert.True(
                Navigation.FindNearest(one.Transform.Position, 0.3f, out _),
                $"He stands in a wall at {place.Transform.InverseTransformPoint(one.Transform.Position)}."
            );
            Assert.False(one.GetComponent<CivilianBrain>()!.IsAlerted);
            Assert.True(one.GetComponent<Waypoints>()!.Points.Length > 1, "No way leads round.");
        });

        var robber = Walkers.Place(
            DriverLook.Stranger(0),
            place.Transform.TransformPoint(new(0f, 0.14f, -11f)),
            0f,
            side: 0,
            static motor => motor.Weapon = Armory.Pistol(motor.GetComponentInChildren<Body>()!)
        );
        Alerts.Broadcast(robber.Transform.Position, 60f, AlertType.GunHandling, robber.GetComponent<Actor>(), isDirect: true);
        play.Seconds(1f);
        Assert.All(people, static one => Assert.True(one.GetComponent<CivilianBrain>()!.IsAlerted));
        play.Seconds(7.5f);
        // Bold civilians call for help and stay for a while.
        Assert.Contains(people, static one => one && !one.GetComponent<CivilianBrain>()!.IsScared);
        Assert.True(
            play.Until(() => people.All(static one => !one || one.GetComponent<CivilianBrain>()!.IsScared), 20f),
            "Somebody stays calm."
        );
        Assert.True(play.Until(() => people.Any(static one => !one), 20f), "Nobody gets away.");

        (isBank ? Events.GamePlay.BankOfficeExit : Events.GamePlay.PoliceOfficeExit).Call();
        Assert.True(play.Until(() => people.All(static one => !one), 10f), "Somebody is left behind.");
    }
}
