using System.Numerics;

namespace ZarnWorld;

/// <summary>Bystanders: they walk around, chat, film attackers, call for help, and flee. They can't be harmed.</summary>
public static class Civilians
{
    /// <summary>Side that is neither friend nor enemy to anybody.</summary>
    public const int Side = 2;

    /// <summary>Distance that fleeing civilians keep from danger, in meters.</summary>
    const float FleeDistance = 5f;

    /// <summary>Minimum distance from which civilians film a danger, in meters.</summary>
    const float FilmFrom = 7f;

    /// <summary>Maximum distance from which civilians film a danger, in meters.</summary>
    const float FilmUpTo = 15f;

    /// <summary>
    /// One out of this many civilians is bold, and films and calls for help before running. The others run as soon as they hear a fight.
    /// </summary>
    const int Bold = 3;

    /// <summary>Probability that a timid civilian runs at the first sight of a weapon.</summary>
    const float RunAtOnce = 0.35f;

    /// <summary>Minimum time until a timid civilian runs, in seconds.</summary>
    const float MinFleeSeconds = 2f;

    /// <summary>
    /// Maximum time until a timid civilian runs, in seconds. A bold one stays at least this long, and at most twice as long.
    /// </summary>
    const float MaxFleeSeconds = 9f;

    /// <summary>Minimum time until a bold civilian calls for help, in seconds.</summary>
    const float MinCallDelay = 2.5f;

    /// <summary>Maximum time until a bold civilian calls for help, in seconds.</summary>
    const float MaxCallDelay = 5f;

    /// <param name="patrol">Waypoints in world space. The civilian starts at the first one.</param>
    /// <param name="call">Receives the civilian's calls for help.</param>
    /// <param name="number">Any number; voice and nerves depend on it.</param>
    public static CharacterMotor Place(DriverLook look, Waypoint[] patrol, AICall call, int number)
    {
        var isBold = number % Bold == 0;
        var toward = patrol.Length > 1 ? patrol[0].Position - patrol[^1].Position : Vector3.UnitZ;
        var motor = Walkers.Place(look, patrol[0].Position, Util.HorizontalAngle(toward), Side, motor =>
        {
            var phone = Armory.Phone(motor.GetComponentInChildren<Body>()!);
            motor.Weapons = [phone];
            motor.Weapon = phone;
            motor.IsEquipped = false;
        });
        var figure = motor.SceneObject;
        figure.GetComponent<Actor>()!.TakesNoPart = true;
        figure.GetComponent<CharacterHealth>()!.IsTakingDamage = false;
        figure.AddComponent<CharacterInventory>(i => i.Weapons = motor.Weapons);
        figure.AddComponent<Waypoints>(w => w.Points = patrol);
        figure.AddComponent<AISight>();
        figure.AddComponent<AICommunication>();
        figure.AddComponent<AIMovement>();
        figure.AddComponent<AIAim>();
        figure.AddComponent<AIWaypoints>();
        figure.AddComponent<AIFollow>(static f => (f.UseCovers, f.AvoidDistance, f.FollowDistance) = (false, FilmFrom, FilmUpTo));
        figure.AddComponent<AIFlee>(static f => f.AvoidDistance = FleeDistance);
        figure.AddComponent<AIFear>(f =>
        {
            f.FleeOnHostileAlerts = !isBold;
            f.ImmediateScareChance = isBold ? 0f : RunAtOnce;
            (f.FleeAfterSomeTime, f.MinFleeTime, f.MaxFleeTime) = (
                true,
                isBold ? MaxFleeSeconds : MinFleeSeconds,
                isBold ? 2f * MaxFleeSeconds : MaxFleeSeconds
            );
        });
        figure.AddComponent<AIPhone>();
        figure.AddComponent<AICopCall>(c =>
        {
            c.Call = call;
            c.CallChance = isBold ? 1f : 0f;
            c.MinCallDelay = MinCallDelay;
            c.MaxCallDelay = MaxCallDelay;
            c.CanCallWhenFleeing = false;
            c.FleeAfterCall = false; // AIFear decides when to run.
        });
        figure.AddComponent<AISounds>(s => FighterVoices.Give(s, number));
        figure.AddComponent<FighterGestures>();
        figure.AddComponent<CivilianBrain>();
        // Add it last, because it only notifies components that already exist.
        figure.AddComponent<AIListener>();
        return motor;
    }
}
