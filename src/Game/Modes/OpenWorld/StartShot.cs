using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The look with which a free drive begins: down the avenue from above, and into the driver's own view. He needn't wait for
/// it: as soon as he drives off, it hurries to its end.
/// </summary>
public sealed class StartShot : Component
{
    const float HoldSeconds = 0.7f,
        GlideSeconds = 2.4f,
        HurrySeconds = 0.35f;

    /// <summary>m/s, forwards or back: on its springs it moves, too.</summary>
    const float DrivesOff = 1f;

    /// <summary>Over the driver's camera, on a channel of its own.</summary>
    const float Depth = 10f;
    const int Channel = 5;

    /// <summary>Metres from a player's place at the kerb: over the avenue, and far ahead on it.</summary>
    static readonly Vector3 above = new(-9.6f, 17f, -62f),
        ahead = new(-9.6f, 7f, 60f);

    [Authored]
    public VirtualCamera High = null!;

    [Authored]
    VirtualCamera own = null!;

    [Authored]
    CameraDriver driver = null!;

    [Authored]
    Vehicle car = null!;

    [Runtime]
    float seconds,
        glided;

    /// <param name="start">Where a player stands before he gets into his car.</param>
    public static StartShot Begin(Transform parent, Transform start, Camera own, Vehicle car)
    {
        var holder = new SceneObject("Start shot", parent);
        holder.AddComponent<Camera>(c => (c.Far, c.Near, c.FieldOfView, c.Depth) = (own.Far, own.Near, own.FieldOfView, Depth));
        var driver = holder.AddComponent<CameraDriver>(static d => (d.Channel, d.BlendSeconds) = (Channel, GlideSeconds));
        var high = Look("From above", start, above, start, ahead, priority: 1);
        var view = Look("As the driver", own.Transform, default, own.Transform, 10f * Vector3.UnitZ, priority: 0);
        return holder.AddComponent<StartShot>(s => (s.High, s.own, s.driver, s.car) = (high, view, driver, car));

        VirtualCamera Look(string name, Transform follow, Vector3 from, Transform seen, Vector3 to, int priority) =>
            new SceneObject(name, holder.Transform).AddComponent<VirtualCamera>(v =>
            {
                (v.Channel, v.Priority, v.FieldOfView) = (Channel, priority, own.FieldOfView);
                (v.Follow, v.FollowOffset, v.LookAt, v.LookAtOffset) = (follow, from, seen, to);
            });
    }

    protected override void OnEnabled()
    {
        Hear(Events.Common.LoadGarage, () => Destroy(SceneObject));
        ShowDisplay(false);
    }

    protected override void OnDisabled() => ShowDisplay(true);

    static void ShowDisplay(bool on)
    {
        if (GamePlayUIManager.Instance.Alive()?.carPanel.Alive() is { } display)
            display.Opacity = on ? 1f : 0f;
    }

    protected override void OnFrame()
    {
        seconds += Time.Delta;
        var isLeaving = car.Rigidbody.Alive() is not { } body || MathF.Abs(Vector3.Dot(body.Velocity, car.Transform.Forward)) > DrivesOff;
        if (isLeaving)
            driver.BlendSeconds = HurrySeconds;
        if (seconds < HoldSeconds && !isLeaving)
            return;
        own.Priority = High.Priority + 1;
        glided += Time.Delta / driver.BlendSeconds;
        if (glided < 1f)
            return;
        Destroy(SceneObject);
        Events.UIGamePlay.OpenWorldStartedAfterChangeCamera.Call();
    }
}
