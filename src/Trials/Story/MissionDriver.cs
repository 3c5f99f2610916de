using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Drives the getaway of a mission like a player at a keyboard: carefully at the easy level, boldly at the hard one.</summary>
static class MissionDriver
{
    /// <summary>Speed limit for driving into the truck, in m/s. The truck's ramp is hardly wider than a car.</summary>
    const float TruckSpeed = 25f;

    /// <summary>Speed limit in narrow lanes, in m/s.</summary>
    const float LaneSpeed = 26f;

    /// <summary>Speed limit in streets, in m/s.</summary>
    const float StreetSpeed = 45f;

    /// <summary>Width, in meters, below which a road is a narrow lane.</summary>
    const float LaneWidth = 6f;

    static readonly Courage[] drivers = [Courage.Careful, Courage.Middling, Courage.Bold];

    /// <param name="isRestless">Whether the driver leaves the road now and then, and has to find the way back alone.</param>
    public static ScriptedDriver Seat(Game game, MissionDesign design, Vehicle car, int level, bool isRestless = false)
    {
        var line = design.Route;
        var truckPosition =
            design.Ending == MissionEnding.Truck ? line.DistanceAt(design.Finish) - TransportTruck.RampLength : float.PositiveInfinity;
        return new(game, line, car, gamepad: null, drivers[level])
        {
            Limit = road =>
            {
                if (road.Distance > truckPosition)
                    return TruckSpeed;
                return road.Width < LaneWidth ? LaneSpeed : StreetSpeed;
            },
            IsPutBackByGame = true,
            IsPatient = isRestless,
            ResetsLate = isRestless,
        };
    }
}
