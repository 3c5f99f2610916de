using System.Numerics;

namespace ZarnWorld;

/// <summary>People who take no part: they walk their rounds, chat, film who shoots, call for help and run. Nothing harms them.</summary>
public static class Civilians
{
    /// <summary>Nobody's friend and nobody's enemy.</summary>
    public const int Side = 2;

    /// <summary>Metres that they keep from danger: while they run, and while they film it.</summary>
    const float Avoid = 5f,
        FilmFrom = 7f,
        FilmUpTo = 15f;

    /// <summary>One in so many stays to film and to call, the others run from the first shot.</summary>
    const int Bold = 3;

    /// <summary>How many run at the first sight of a weapon, and seconds after which the others do.</summary>
    const float RunAtOnce = 0.35f,
        LeastNerve = 2f,
        MostNerve = 9f;

    /// <summary>Seconds until a bold one calls.</summary>
    const float LeastDelay = 2.5f,
        MostDelay = 5f;

    /// <param name="round">In the world; at its first point he stands at first.</param>
    /// <param name="call">Whom he reaches when he calls for help.</param>
    /// <param name="number">Any: voices and nerves differ by it.</param>
    public static CharacterMotor Place(DriverLook look, Waypoint[] round, AICall call, int number)
    {
        var isBold = number % Bold == 0;
        var towards = round.Length > 1 ? round[0].Position - round[^1].Position : Vector3.UnitZ;
        var motor = Walkers.Place(look, round[0].Position, Util.HorizontalAngle(towards), Side, motor =>
        {
            var phone = Armoury.Phone(motor.GetComponentInChildren<Body>()!);
            (motor.Weapons, motor.Weapon, motor.IsEquipped) = ([phone], phone, false);
        });
        var figure = motor.SceneObject;
        figure.GetComponent<Actor>()!.TakesNoPart = true;
        figure.GetComponent<CharacterHealth>()!.IsTakingDamage = false;
        figure.AddComponent<CharacterInventory>(i => i.Weapons = motor.Weapons);
        figure.AddComponent<Waypoints>(w => w.Points = round);
        figure.AddComponent<AISight>();
        figure.AddComponent<AICommunication>();
        figure.AddComponent<AIMovement>();
        figure.AddComponent<AIAim>();
        figure.AddComponent<AIWaypoints>();
        figure.AddComponent<AIFollow>(static f => (f.UseCovers, f.AvoidDistance, f.FollowDistance) = (false, FilmFrom, FilmUpTo));
        figure.AddComponent<AIFlee>(static f => f.AvoidDistance = Avoid);
        figure.AddComponent<AIFear>(f =>
        {
            (f.FleeOnHostileAlerts, f.ImmediateScareChance) = (!isBold, isBold ? 0f : RunAtOnce);
            (f.FleeAfterSomeTime, f.MinFleeTime, f.MaxFleeTime) = (
                true,
                isBold ? MostNerve : LeastNerve,
                isBold ? 2f * MostNerve : MostNerve
            );
        });
        figure.AddComponent<AIPhone>();
        figure.AddComponent<AICopCall>(c =>
            (c.Call, c.CallChance, c.MinCallDelay, c.MaxCallDelay, c.CanCallWhenFleeing) = (
                call,
                isBold ? 1f : 0f,
                LeastDelay,
                MostDelay,
                false
            )
        );
        figure.AddComponent<AISounds>(s => FighterVoices.Give(s, number));
        figure.AddComponent<FighterGestures>();
        figure.AddComponent<CivilianBrain>();
        // Last: it tells those who are there when it comes.
        figure.AddComponent<AIListener>();
        return motor;
    }
}
