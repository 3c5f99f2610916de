namespace ZarnWorld;

/// <summary>
/// Decides which cars may cross a junction. First come, first served, but cars whose turns don't conflict needn't wait for each other.
/// </summary>
sealed class TrafficJunction
{
    readonly List<(FlowingCar Car, TrafficLane Turn)> asked = [];
    readonly List<(FlowingCar Car, TrafficLane Turn)> taken = [];

    public bool IsGranted(FlowingCar car, TrafficLane turn) => taken.Contains((car, turn));

    public bool IsGranted(FlowingCar car)
    {
        foreach (var (one, _) in taken)
            if (one == car)
                return true;
        return false;
    }

    /// <summary>Requests a turn, and returns whether it's granted. A repeated request keeps its place in the queue.</summary>
    public bool Ask(FlowingCar car, TrafficLane turn)
    {
        var place = asked.IndexOf((car, turn));
        if (place < 0)
        {
            place = asked.Count;
            asked.Add((car, turn));
        }
        foreach (var (one, other) in taken)
            if (turn.Crosses(other) && !one.HasCrossed(other, turn))
                return false;
        for (var i = 0; i < place; i++)
            if (turn.Crosses(asked[i].Turn))
                return false;
        asked.RemoveAt(place);
        taken.Add((car, turn));
        return true;
    }

    public void Withdraw(FlowingCar car, TrafficLane turn) => asked.Remove((car, turn));

    public void Leave(FlowingCar car, TrafficLane turn)
    {
        asked.Remove((car, turn));
        taken.Remove((car, turn));
    }
}
