namespace ZarnWorld;

/// <remarks>Blocked cars take another route or turn around. Those behind them then avoid the obstacle, too.</remarks>
public sealed partial class TrafficFlow
{
    /// <summary>Seconds in front of a standing obstacle after which a driver gives up.</summary>
    const float GivesUp = 26f;

    /// <summary>Seconds for which other drivers then avoid the lane.</summary>
    const float StaysClosed = 40f;

    /// <summary>Seconds between two searches for another route.</summary>
    const float BetweenLooks = 1f;

    /// <summary>Maximum distance to the lane on the other side of a street, in meters.</summary>
    const float AcrossStreet = 9f;

    /// <summary>Minimum cosine between that lane's direction and the way back.</summary>
    const float WayBack = 0.7f;

    /// <summary>Distance, in meters, that must stay free in front of a car when another one turns into its lane.</summary>
    const float LetsIn = 8f;

    /// <summary>Lanes on which a driver has given up: until when they are avoided, and where the obstacle is.</summary>
    readonly Dictionary<TrafficLane, (double Until, float At)> closed = [];

    double now;
    double allOpen;

    void FindWayRound(FlowingCar car, (TrafficLane Lane, float At)? obstacle, float seconds)
    {
        car.Blocked = obstacle is null ? 0f : car.Blocked + seconds;
        if (car.Blocked > GivesUp && obstacle is var (lane, at))
        {
            car.Blocked = 0f;
            allOpen = now + StaysClosed;
            closed[lane] = (allOpen, at);
        }
        if (now < allOpen && car.Speed < Stands && car.Standing % BetweenLooks < seconds)
            GoAnotherWay(car);
    }

    void GoAnotherWay(FlowingCar car)
    {
        const int near = 4; // Lanes ahead.
        for (var i = 0; i < Math.Min(car.Way.Count, near); i++)
        {
            if (!IsClosed(car.Way[i], i == 0 ? car.At : 0f))
                continue;
            // A lane can only be avoided by another turn at the junction before it.
            var turn = car.Way[i].IsTurn ? i : i - 1;
            if (turn > 0 && Open(car.Way[turn - 1]) is { } other)
            {
                Leave(car, car.Way[turn]);
                car.TakeInstead(turn, other, random);
            }
            else if (turn < 2)
                TurnRound(car);
            return;
        }
    }

    bool IsClosed(TrafficLane lane, float from = 0f) => closed.TryGetValue(lane, out var one) && one.Until > now && one.At > from;

    TrafficLane? Open(TrafficLane before)
    {
        foreach (var turn in before.Next)
            if (!IsClosed(turn) && !IsClosed(turn.Next[0]))
                return turn;
        return null;
    }

    /// <summary>Turns the car around to the other side of the street, once no car is coming there.</summary>
    void TurnRound(FlowingCar car)
    {
        if (Lanes.Find(car.Place, -car.Forward, AcrossStreet, WayBack) is not var (lane, at) || !LetHimIn(lane, at))
            return;
        On(car.Lane).Remove(car);
        for (var i = car.Turns.Count - 1; i >= 0; i--)
            Leave(car, car.Turns[i]);
        car.Begin(lane, at, random, speed: 0f);
        car.HasTurned = true;
        On(lane).Add(car);
    }

    bool LetHimIn(TrafficLane lane, float at)
    {
        foreach (var other in cars)
        {
            var metres = -other.At;
            for (var i = 0; i < other.Way.Count && metres < LetsIn + 100f; i++)
            {
                if (other.Way[i] != lane)
                {
                    metres += other.Way[i].Length;
                    continue;
                }
                var free = metres + at;
                if (free > -2f * FlowingCar.Half && free < LetsIn + other.Speed * other.Speed / (2f * Brakes))
                    return false;
                break;
            }
        }
        return true;
    }
}
