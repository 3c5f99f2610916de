using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>A police car that turns out of a side street before the player, lets him pass, and then is after him like the others.</summary>
public sealed class SideStreetPatrol : Component
{
    /// <summary>Metres to a place of its way at which it goes on to the next.</summary>
    const float Reached = 10f;

    /// <summary>m/s.</summary>
    const float Pace = 11f;

    /// <summary>Metres: at the end of its way it waits for whoever is nearer, and looks for others.</summary>
    const float FarOff = 100f;

    [Authored]
    public SimpleAICar car = null!;

    /// <summary>Round the corner, and some way along his.</summary>
    [Authored]
    public Transform[] way = [];

    [Runtime]
    int next;

    /// <summary>It is on its own way, not after him yet.</summary>
    [Runtime]
    bool hasSetOut;

    public void SetOut()
    {
        Log.Info("A police car turns out of a side street.");
        hasSetOut = true;
        car.SceneObject.SetActive(true);
        (car.target, car.pace, car.Enabled) = (way[0], Pace, true);
        var body = car.GetComponent<RigidBody>()!;
        (body.IsKinematic, body.Velocity) = (false, car.Transform.Forward * Pace);
    }

    protected override void OnFrame()
    {
        if (!hasSetOut || Chase.Car is not { } player)
            return;
        if (car.target == player.Transform)
        {
            Join(player.Transform);
            return;
        }
        if (next < way.Length && Vector3.Distance(car.Transform.Position, way[next].Position) < Reached)
            next++;
        var isThere = next == way.Length;
        var ahead = player.Transform.Position - car.Transform.Position;
        var hasPassed = next > 0 && Vector3.Dot(ahead, way[isThere ? ^1 : next].Forward) > 0f;
        if (hasPassed || isThere && ahead.Length() > FarOff)
            (car.target, car.pace) = (player.Transform, 0f);
        else if (isThere)
            car.pace = 0f;
        else
            car.target = way[next];
    }

    /// <summary>Nobody is caught by whom he drives up to: it counts once he has left it behind.</summary>
    void Join(Transform player)
    {
        if (Vector3.Distance(car.Transform.Position, player.Position) < Chase.CatchDistance)
            return;
        hasSetOut = false;
        if (Chase.Current is { } chase)
            chase.policeCars = [.. chase.policeCars.Append(car)];
    }
}
