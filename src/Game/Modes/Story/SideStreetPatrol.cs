using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>Drives a police car out of a side street ahead of the player. It lets the player pass, and then joins the chase.</summary>
public sealed class SideStreetPatrol : Component
{
    /// <summary>Distance to a waypoint, in meters, at which the car moves on to the next one.</summary>
    const float Reached = 10f;

    /// <summary>In m/s.</summary>
    const float Pace = 11f;

    /// <summary>
    /// Distance to the player, in meters, beyond which the car stops waiting at its last waypoint and sets out after the player.
    /// </summary>
    const float FarOff = 100f;

    [Authored]
    public SimpleAICar car = null!;

    /// <summary>Waypoints around the corner, and some way along the player's route.</summary>
    [Authored]
    public Transform[] waypoints = [];

    [Runtime]
    int next;

    /// <summary>True from setting out until the car has joined the chase.</summary>
    [Runtime]
    bool hasSetOut;

    public void SetOut()
    {
        Log.Info("A police car turns out of a side street.");
        hasSetOut = true;
        car.SceneObject.SetActive(true);
        car.target = waypoints[0];
        car.pace = Pace;
        car.Enabled = true;
        var body = car.GetComponent<RigidBody>()!;
        body.IsKinematic = false;
        body.Velocity = car.Transform.Forward * Pace;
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
        if (next < waypoints.Length && Vector3.Distance(car.Transform.Position, waypoints[next].Position) < Reached)
            next++;
        var isThere = next == waypoints.Length;
        var ahead = player.Transform.Position - car.Transform.Position;
        var hasPassed = next > 0 && Vector3.Dot(ahead, waypoints[isThere ? ^1 : next].Forward) > 0f;
        if (hasPassed || isThere && ahead.Length() > FarOff)
        {
            car.target = player.Transform;
            car.pace = 0f;
        }
        else if (isThere)
            car.pace = 0f;
        else
            car.target = waypoints[next];
    }

    /// <summary>Adds the car to the chase once the player has left it behind. Nobody should be caught just for driving up to it.</summary>
    void Join(Transform player)
    {
        if (Vector3.Distance(car.Transform.Position, player.Position) < Chase.CatchDistance)
            return;
        hasSetOut = false;
        if (Chase.Current is { } chase)
            chase.policeCars = [.. chase.policeCars.Append(car)];
    }
}
