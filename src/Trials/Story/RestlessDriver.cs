using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>A driver who every now and then does what nobody does who flees, and then goes on.</summary>
sealed class RestlessDriver(Random random)
{
    enum Whim
    {
        GoesOn,
        Brakes,
        StandsStill,
        TurnsRound,

        /// <summary>Full throttle into whatever is beside the road.</summary>
        HitsWall,

        /// <summary>Is in the water all of a sudden, as behind a quay's edge.</summary>
        FallsIn,
    }

    /// <summary>Seconds between two whims.</summary>
    const int LeastCalm = 4,
        MostCalm = 22;

    /// <summary>Metres below the water's surface.</summary>
    const float Deep = 1.5f;

    Whim whim;
    float left = LeastCalm;

    /// <summary>Before each frame; true while he does something else than the mission asks for.</summary>
    public bool Act(Game game, Vehicle car, float seconds)
    {
        if ((left -= seconds) > 0f)
            return whim != Whim.GoesOn;
        game.Input.ReleaseAll();
        whim = whim == Whim.GoesOn ? (Whim)random.Next(1, 6) : Whim.GoesOn;
        left = whim switch
        {
            Whim.GoesOn => random.Next(LeastCalm, MostCalm),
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
            car.Transform.Position = car.Transform.Position with { Y = CityLand.Sea - Deep };
        return whim != Whim.GoesOn;
    }
}
