using System.Numerics;

namespace ZarnStudios;

/// <summary>Somebody who chats with another one until the player comes out with all that follows him: then both run.</summary>
public sealed class NPCController : Component
{
    /// <summary>Seconds between two turns to speak, and until they have understood.</summary>
    const float TurnSeconds = 4.6f;
    const int FlightMilliseconds = 1400;

    /// <summary>Metres of a flight.</summary>
    const float Far = 45f;

    /// <summary>Which of the two: they speak in turns.</summary>
    public int index;

    /// <summary>m/s.</summary>
    public float speed = 5f;

    [Runtime]
    public bool run;

    [Runtime]
    float wait;

    protected override void OnEnabled()
    {
        wait = index * TurnSeconds / 2f;
        Hear(Events.GamePlay.PoliceOfficeExit, Flee);
        Hear(Events.GamePlay.BankOfficeExit, Flee);
    }

    protected override void OnFrame()
    {
        if (run || (wait -= Time.Delta) > 0f)
            return;
        wait = TurnSeconds;
        GetComponent<Animator>()!.SetTrigger(HumanMotions.Chat);
    }

    async void Flee()
    {
        await Delay.Milliseconds(FlightMilliseconds, this);
        if (run || GetComponent<Actor>() is not { IsAlive: true } figure)
            return;
        run = true;
        var away = Transform.Position + Transform.Forward * Far;
        figure.InputMoveTo(Navigation.FindNearest(away, Far / 2f, out var place) ? place : away, speed / 3f);
    }
}
