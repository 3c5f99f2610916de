using System.Numerics;

namespace ZarnEngine;

/// <summary>Something with a body that is in the way wherever it has come to rest, such as a parked car.</summary>
public sealed class NavigationObstacle : Component
{
    /// <summary>Slower than this it rests, metres a second; it counts after a moment of rest.</summary>
    const float RestingSpeed = 0.2f,
        RestSeconds = 1f;

    /// <summary>Half a walker's width, metres.</summary>
    const float Margin = 0.4f;

    [Runtime]
    RigidBody? body;

    [Runtime]
    float restsSince;

    [Runtime]
    bool isMarked;

    /// <summary>In the object's own space, metres.</summary>
    public Vector3 Centre { get; set; }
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
            Game.Current.Navigation.SetMark(this, GroundMark.From(Transform, Centre, Size, Margin, GroundMark.Blocks));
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
