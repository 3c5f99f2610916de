using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// Name above a character's health bar. Also controls the friend in the story, who follows the player out of the cell and leaves in the
/// player's car.
/// </summary>
public sealed class CharacterName : Component, ICharacterName
{
    public const string Friend = "Friend";

    /// <summary>
    /// Distance to the car's door, in meters, within which the friend gets in. From farther away, the friend just appears in the seat.
    /// </summary>
    const float ArmsReach = 2.9f;

    public string DisplayName = "";
    string ICharacterName.CharacterName => DisplayName;

    protected override void OnEnabled()
    {
        if (DisplayName != Friend)
            return;
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, Story1FriendsUnlocked);
        Hear(Events.UIGamePlay.Story1DriveCar, Story1DriveCar);
    }

    void Story1FriendsUnlocked()
    {
        if (GetComponent<AIFormation>() is { } formation)
            formation.Leader = Characters.MainPlayer.Object.Alive()?.GetComponent<AIFormation>();
    }

    /// <summary>Lets the friend get in on the other side while the player gets in.</summary>
    async void Story1DriveCar()
    {
        var car = CharacterGPPanel.Instance.Alive()?.tmpTarget.Alive()?.GetComponent<CarModel>();
        if (
            car
            && Characters.MainPlayer.Object.Alive() is { } player
            && SeatPath.Of(car, PassengerApproach.SideBeside(car, player.Transform.Position), Transform.Position.Y) is { } path
            && System.Numerics.Vector3.Distance(path.Door, Transform.Position) < ArmsReach
        )
        {
            if (GetComponent<AIFormation>() is { } following)
                following.Enabled = false;
            GetComponent<CharacterMotor>()!.isGetInCar = true;
            GetComponent<CapsuleCollider>()!.Enabled = false;
            GetComponent<RigidBody>()!.IsKinematic = true;
            path.GetIn(GetComponent<Animator>()!);
        }
        await Delay.GameSeconds(SeatPath.Seconds, this);
        SceneObject.SetActive(false);
        if (car.Alive()?.GetComponent<Vehicle>() is { } taken)
            CarDrivers.SeatBeside(taken, StoryFigures.FriendsLook);
    }
}
