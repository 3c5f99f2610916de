using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Drives the getaway of a mission like a player at a keyboard: carefully at the easy level, boldly at the hard one.</summary>
static class MissionDriver
{
    /// <summary>Speed limit into the truck, in m/s. Its ramp is hardly wider than a car.</summary>
    const float IntoLorry = 25f;

    /// <summary>Speed limit in narrow lanes, in m/s.</summary>
    const float InLanes = 26f;

    /// <summary>Speed limit in streets, in m/s.</summary>
    const float InStreets = 45f;

    /// <summary>Width, in meters, below which a road is a narrow lane.</summary>
    const float Lane = 6f;

    static readonly Courage[] drivers = [Courage.Careful, Courage.Middling, Courage.Bold];

    /// <param name="isRestless">Whether the driver leaves the road now and then, and has to find the way back alone.</param>
    public static ScriptedDriver Seat(Game game, MissionDesign design, Vehicle car, int level, bool isRestless = false)
    {
        var line = design.Way;
        var lorryAt = design.Ending == MissionEnding.Lorry ? line.DistanceAt(design.Finish) - CarLorry.RampLength : float.PositiveInfinity;
        return new(game, line, car, gamepad: null, drivers[level])
        {
            Limit = road =>
                road.Distance > lorryAt ? IntoLorry
                : road.Width < Lane ? InLanes
                : InStreets,
            IsPutBackByGame = true,
            IsPatient = isRestless,
            AsksLate = isRestless,
        };
    }
}
