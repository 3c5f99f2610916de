using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Somebody at a keyboard who drives the way out of a mission: careful in easy ones, bold in hard ones.</summary>
static class MissionDriver
{
    /// <summary>m/s: the ramp is hardly wider than a car, and nobody dares more between houses, or in streets.</summary>
    const float IntoLorry = 25f,
        InLanes = 26f,
        InStreets = 45f;
    const float Lane = 6f;

    static readonly Courage[] drivers = [Courage.Careful, Courage.Middling, Courage.Bold];

    /// <param name="isRestless">He leaves the road, and has to find back by himself.</param>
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
