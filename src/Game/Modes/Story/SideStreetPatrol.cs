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

    [Authored] public SimpleAICar car = null!;
    /// <summary>Round the corner, and some way along his.</summary>
    [Authored] public Transform[] way = [];
    [Runtime] int next;
    /// <summary>It is on its own way, not after him yet.</summary>
    [Runtime] bool hasSetOut;

    public void SetOut()
    {
        Log.Info("A police car turns out of a side street.");
        hasSetOut = true;
        car.SceneObject.SetActive(true);
        (car.target, car.Enabled) = (way[0], true);
        var body = car.GetComponent<RigidBody>()!;
        (body.IsKinematic, body.Velocity) = (false, car.Transform.Forward * Pace);
    }

    protected override void OnFrame()
    {
        if (!hasSetOut || Chase.Car is not { } player) return;
        if (car.target == player.Transform)
        {
            Join(player.Transform);
            return;
        }
        if (next < way.Length && Vector3.Distance(car.Transform.Position, way[next].Position) < Reached) next++;
        var hasPassed = next > 0 && Vector3.Dot(player.Transform.Position - car.Transform.Position, way[^1].Forward) > 0f;
        if (!hasPassed && next < way.Length)
        {
            car.target = way[next];
            return;
        }
        car.target = player.Transform;
    }

    /// <summary>Nobody is caught by whom he drives up to: it counts once he has left it behind.</summary>
    void Join(Transform player)
    {
        if (Vector3.Distance(car.Transform.Position, player.Position) < Chase.CatchDistance) return;
        hasSetOut = false;
        if (Chase.Current is { } chase) chase.policeCars = [.. chase.policeCars.Append(car)];
    }
}
