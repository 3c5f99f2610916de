namespace ZarnWorld;

/// <summary>
/// Decides which cars may cross a junction. First come, first served, but cars whose turns don't conflict needn't wait for each other.
/// </summary>
sealed class TrafficJunction
{
    readonly List<(TrafficCarState Car, TrafficLane Turn)> asked = [];
    readonly List<(TrafficCarState Car, TrafficLane Turn)> taken = [];

    public bool IsGranted(TrafficCarState car, TrafficLane turn) => taken.Contains((car, turn));

    public bool IsGranted(TrafficCarState car)
    {
        foreach (var (one, _) in taken)
            if (one == car)
                return true;
        return false;
    }

    /// <summary>Requests a turn, and returns whether it's granted. A repeated request keeps its place in the queue.</summary>
    public bool Ask(TrafficCarState car, TrafficLane turn)
    {
        var index = asked.IndexOf((car, turn));
        if (index < 0)
        {
            index = asked.Count;
            asked.Add((car, turn));
        }
        foreach (var (one, other) in taken)
            if (turn.ConflictsWith(other) && !one.HasCrossed(other, turn))
                return false;
        for (var i = 0; i < index; i++)
            if (turn.ConflictsWith(asked[i].Turn))
                return false;
        asked.RemoveAt(index);
        taken.Add((car, turn));
        return true;
    }

    public void Withdraw(TrafficCarState car, TrafficLane turn) => asked.Remove((car, turn));

    public void Leave(TrafficCarState car, TrafficLane turn)
    {
        asked.Remove((car, turn));
        taken.Remove((car, turn));
    }
}
