using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>A simulated driver who now and then does something unexpected during a getaway, and then drives on.</summary>
sealed class RestlessDriver(Random random)
{
    enum Whim
    {
        GoesOn,
        Brakes,
        StandsStill,
        TurnsRound,

        /// <summary>Drives at full throttle into whatever is beside the road.</summary>
        HitsWall,

        /// <summary>Is suddenly in the water, as if the car had driven off a quay.</summary>
        FallsIn,
    }

    /// <summary>Minimum time between two whims, in seconds.</summary>
    const int MinCalmSeconds = 4;

    /// <summary>Maximum time between two whims, in seconds.</summary>
    const int MaxCalmSeconds = 22;

    /// <summary>Depth below the water's surface at which the car appears, in meters.</summary>
    const float Depth = 1.5f;

    Whim whim;
    float secondsLeft = MinCalmSeconds;

    /// <summary>Must be called before each frame. Returns true while the driver does something other than the mission requires.</summary>
    public bool Act(Game game, Vehicle car, float seconds)
    {
        if ((secondsLeft -= seconds) > 0f)
            return whim != Whim.GoesOn;
        game.Input.ReleaseAll();
        whim = whim == Whim.GoesOn ? (Whim)random.Next(1, 6) : Whim.GoesOn;
        secondsLeft = whim switch
        {
            Whim.GoesOn => random.Next(MinCalmSeconds, MaxCalmSeconds),
            Whim.StandsStill => 6f,
            Whim.FallsIn => 0.5f,
            _ => 3.5f,
        };
        var isToLeft = random.Next(2) == 0;
        game.Input.Set(Key.W, whim is Whim.HitsWall or Whim.TurnsRound);
        game.Input.Set(Key.S, whim == Whim.Brakes);
        game.Input.Set(Key.Space, whim == Whim.TurnsRound);
        game.Input.Set(isToLeft ? Key.A : Key.D, whim is Whim.HitsWall or Whim.TurnsRound);
        if (whim == Whim.FallsIn)
            car.Transform.Position = car.Transform.Position with { Y = CityLand.Sea - Depth };
        return whim != Whim.GoesOn;
    }
}
