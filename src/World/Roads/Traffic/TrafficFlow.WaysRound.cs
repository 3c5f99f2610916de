namespace ZarnWorld;

/// <summary>What one does who can't get on: he takes another way, or goes back. Those behind him needn't find out for themselves.</summary>
public sealed partial class TrafficFlow
{
    /// <summary>Seconds before something that stands until one gives up, and for which the others then keep away from there.</summary>
    const float GivesUp = 26f,
        StaysClosed = 40f;

    /// <summary>Seconds between two looks for another way.</summary>
    const float BetweenLooks = 1f;

    /// <summary>Metres to the lane on the other side of a street, and the least cosine to the way back.</summary>
    const float AcrossStreet = 9f,
        WayBack = 0.7f;

    /// <summary>Metres that stay free before one who comes while another turns into his lane.</summary>
    const float LetsIn = 8f;

    /// <summary>Lanes on which somebody has given up: until when, and where.</summary>
    readonly Dictionary<TrafficLane, (double Until, float At)> closed = [];
    double now,
        allOpen;

    void FindWayRound(FlowingCar car, (TrafficLane Lane, float At)? obstacle, float seconds)
    {
        car.Blocked = obstacle is null ? 0f : car.Blocked + seconds;
        if (car.Blocked > GivesUp && obstacle is var (lane, at))
        {
            (car.Blocked, allOpen) = (0f, now + StaysClosed);
            closed[lane] = (allOpen, at);
        }
        if (now < allOpen && car.Speed < Stands && car.Standing % BetweenLooks < seconds)
            GoAnotherWay(car);
    }

    void GoAnotherWay(FlowingCar car)
    {
        const int near = 4; // lanes ahead
        for (var i = 0; i < Math.Min(car.Way.Count, near); i++)
        {
            if (!IsClosed(car.Way[i], i == 0 ? car.At : 0f))
                continue;
            // To a lane leads the way over the junction before it.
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

    /// <summary>Back on the other side of the street, once nobody comes there.</summary>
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
