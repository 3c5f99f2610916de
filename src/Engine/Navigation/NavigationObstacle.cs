using System.Numerics;

namespace ZarnEngine;

/// <summary>Blocks the ground wherever a rigid body has come to rest, such as a parked car.</summary>
public sealed class NavigationObstacle : Component
{
    /// <summary>Speed, in m/s, below which the object is at rest.</summary>
    const float RestingSpeed = 0.2f;

    /// <summary>Time at rest after which the object blocks the ground, in seconds.</summary>
    const float RestSeconds = 1f;

    /// <summary>Half the width of a character, in meters.</summary>
    const float Margin = 0.4f;

    [Runtime]
    RigidBody? body;

    [Runtime]
    float restsSince;

    [Runtime]
    bool isMarked;

    /// <summary>Center of the obstacle in the object's local space, in meters.</summary>
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    protected internal override void OnEnabled()
    {
        body = GetComponentInParent<RigidBody>();
        restsSince = Time.Now;
    }

    protected internal override void OnFrame()
    {
        if (body && body.Velocity.LengthSquared() > RestingSpeed * RestingSpeed)
        {
            restsSince = Time.Now;
            if (isMarked)
                Unmark();
        }
        else if (!isMarked && Time.Now - restsSince >= RestSeconds)
        {
            isMarked = true;
            Game.Current.Navigation.SetMark(this, GroundMark.From(Transform, Center, Size, Margin, GroundMark.Blocks));
        }
    }

    protected internal override void OnDisabled()
    {
        if (isMarked)
            Unmark();
    }

    void Unmark()
    {
        isMarked = false;
        Game.Current.Navigation.SetMark(this, null);
    }
}
