using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The shot that opens a free drive: from above the avenue into the driver's view. The player doesn't have to wait for it, because it
/// speeds up as soon as they drive off or skip it.
/// </summary>
public sealed class StartShot : Component
{
    const float HoldSeconds = 0.7f;
    const float GlideSeconds = 2.4f;
    const float HurrySeconds = 0.35f;

    /// <summary>Speed, in m/s, above which the car is driving off. The suspension alone causes small movements.</summary>
    const float DriveOffSpeed = 1f;

    /// <summary>Depth of the camera, which makes it draw over the driver's camera.</summary>
    const float Depth = 10f;

    /// <summary>A channel that no other camera uses.</summary>
    const int Channel = 5;

    /// <summary>Position of the camera above the avenue, in meters from the player's start at the curb.</summary>
    static readonly Vector3 above = new(-9.6f, 17f, -62f);

    /// <summary>Point far ahead on the avenue that the camera looks at, in meters from the player's start.</summary>
    static readonly Vector3 ahead = new(-9.6f, 7f, 60f);

    [Authored]
    public VirtualCamera High = null!;

    [Authored]
    VirtualCamera own = null!;

    [Authored]
    CameraDriver driver = null!;

    [Authored]
    Vehicle car = null!;

    [Runtime]
    bool isSkipped;

    [Runtime]
    float seconds;

    [Runtime]
    float glideProgress;

    /// <param name="start">Start position at the curb. The camera's positions are measured from it.</param>
    public static StartShot Begin(Transform parent, Transform start, Camera own, Vehicle car)
    {
        var holder = new SceneObject("Start shot", parent);
        holder.AddComponent<Camera>(c =>
        {
            c.Far = own.Far;
            c.Near = own.Near;
            c.FieldOfView = own.FieldOfView;
            c.Depth = Depth;
        });
        var driver = holder.AddComponent<CameraDriver>(static d => (d.Channel, d.BlendSeconds) = (Channel, GlideSeconds));
        var high = Look("From above", start, above, start, ahead, priority: 1);
        var view = Look("As the driver", own.Transform, default, own.Transform, 10f * Vector3.UnitZ, priority: 0);
        return holder.AddComponent<StartShot>(s =>
        {
            s.High = high;
            s.own = view;
            s.driver = driver;
            s.car = car;
        });

        VirtualCamera Look(string name, Transform follow, Vector3 from, Transform seen, Vector3 to, int priority) =>
            new SceneObject(name, holder.Transform).AddComponent<VirtualCamera>(v =>
            {
                v.Channel = Channel;
                v.Priority = priority;
                v.FieldOfView = own.FieldOfView;
                v.Follow = follow;
                v.FollowOffset = from;
                v.LookAt = seen;
                v.LookAtOffset = to;
            });
    }

    protected override void OnEnabled()
    {
        Hear(Events.Common.LoadGarage, () => Destroy(SceneObject));
        Hear(Events.UIGamePlay.GameMapButtonClicked, End); // Otherwise, the shot would cover the map.
        GamePlayUIManager.Instance.Alive()?.ShowDisplay(false, keepsKeys: true);
    }

    protected override void OnDisabled() => GamePlayUIManager.Instance.Alive()?.ShowDisplay(true);

    protected override void OnFrame()
    {
        seconds += Time.Delta;
        var input = Game.Current.Input;
        isSkipped |=
            input[Key.Escape].WentDown || input[MouseButton.Left].WentDown || input.GamepadInHand?[GamepadControl.Start].WentDown == true;
        var isLeaving =
            isSkipped
            || car.Rigidbody.Alive() is not { } body
            || MathF.Abs(Vector3.Dot(body.Velocity, car.Transform.Forward)) > DriveOffSpeed;
        if (isLeaving)
            driver.BlendSeconds = HurrySeconds;
        if (seconds < HoldSeconds && !isLeaving)
            return;
        own.Priority = High.Priority + 1;
        glideProgress += Time.Delta / driver.BlendSeconds;
        if (glideProgress >= 1f)
            End();
    }

    void End()
    {
        Destroy(SceneObject);
        Events.UIGamePlay.OpenWorldStartedAfterChangeCamera.Call();
    }
}
