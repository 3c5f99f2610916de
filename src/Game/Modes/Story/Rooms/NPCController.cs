using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// A bystander who chats with another one. Both run away at the player's first shot, or when the player leaves the building.
/// </summary>
public sealed class NPCController : Component
{
    /// <summary>Time between two lines of the same bystander, in seconds.</summary>
    const float TurnSeconds = 4.6f;

    /// <summary>Delay before the bystanders run away from a player who leaves the building.</summary>
    const int FlightMilliseconds = 1400;

    /// <summary>Delay before the bystanders run away from a shot.</summary>
    const int ShotMilliseconds = 250;

    /// <summary>Distance that the bystanders run, in meters.</summary>
    const float Far = 45f;

    /// <summary>Which of the two bystanders this is, 0 or 1. They take turns speaking.</summary>
    public int index;

    /// <summary>In m/s.</summary>
    public float speed = 5f;

    [Runtime]
    public bool run;

    [Runtime]
    float wait;

    protected override void OnEnabled()
    {
        wait = index * TurnSeconds / 2f;
        Hear(Events.UIGamePlay.FirstShootGun, () => Flee(ShotMilliseconds));
        Hear(Events.GamePlay.PoliceOfficeExit, () => Flee(FlightMilliseconds));
        Hear(Events.GamePlay.BankOfficeExit, () => Flee(FlightMilliseconds));
    }

    protected override void OnFrame()
    {
        if (run || (wait -= Time.Delta) > 0f)
            return;
        wait = TurnSeconds;
        GetComponent<Animator>()!.SetTrigger(HumanMotions.Chat);
    }

    async void Flee(int delayMilliseconds)
    {
        await Delay.Milliseconds(delayMilliseconds, this);
        if (run || GetComponent<Actor>() is not { IsAlive: true } figure)
            return;
        run = true;
        var away = Transform.Position + Transform.Forward * Far;
        figure.InputMoveTo(Navigation.FindNearest(away, Far / 2f, out var position) ? position : away, speed / 3f);
    }
}
