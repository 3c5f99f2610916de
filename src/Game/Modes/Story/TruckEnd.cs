using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The final shot of the last mission, over the shoulder of a friend who has waited in the truck. The friend pulls the door down, it gets
/// dark, and the police race past outside.
/// </summary>
public sealed class TruckEnd : Component
{
    /// <summary>
    /// Depth of the camera. It makes the shot draw over the player's own camera, but under the shots behind the results page.
    /// </summary>
    const float Depth = 8.5f;

    /// <summary>In degrees.</summary>
    const float FieldOfView = 46f;

    /// <summary>Near clipping distance, in meters. The camera stands behind the wall and looks through it.</summary>
    const float Near = 1.75f;

    /// <summary>Seconds between two gestures with which the friend calls the player in.</summary>
    const float CallInterval = 2.2f;

    /// <summary>Distance from the truck, in meters, within which a police car's lights shine in.</summary>
    const float ShinesIn = 26f;

    /// <summary>How often the police lights change from blue to red.</summary>
    const float FlashesPerSecond = 2.4f;

    /// <summary>Cutoff frequency for the sirens as heard through the truck's walls, in Hz.</summary>
    const float ThroughWalls = 620f;

    [Authored]
    public TruckLights inside = null!;

    [Authored]
    public Animator friend = null!;

    [Authored]
    public SceneObject view = null!;

    [Runtime]
    float wait;

    [Runtime]
    bool isIn;

    [Runtime]
    bool isShut;

    /// <summary>The police cars that race past while it's dark.</summary>
    [Runtime]
    SimpleAICar[] passing = [];

    public static void Add(SceneObject truck, TruckLights inside)
    {
        const float floor = TransportTruck.Floor;
        const float step = TransportTruck.Length + TransportTruck.StepDepth / 2f;
        var friend = StoryFigures.AddHelper(truck.Transform, new(-0.6f, floor + TransportTruck.StepUp, step), heading: 180f);
        var view = new SceneObject("View", truck.Transform);
        Vector3 eye = new(0.35f, floor + 2f, step + 2.1f);
        Vector3 seen = new(-0.1f, floor + 0.8f, 8f);
        (view.Transform.LocalPosition, view.Transform.LocalRotation) = (eye, Rotations.Look(seen - eye));
        view.AddComponent<Camera>(static c =>
        {
            c.Far = 400f;
            c.Near = Near;
            c.Depth = Depth;
            c.FieldOfView = FieldOfView;
        });
        view.SetActive(false);
        truck.AddComponent<TruckEnd>(e => (e.inside, e.friend, e.view) = (inside, friend, view));
    }

    /// <summary>Starts the shot. The car is inside, and the door begins to fall.</summary>
    public void Begin()
    {
        isIn = true;
        friend.SetTrigger(HumanMotions.PullDown);
        view.SetActive(true);
        GamePlayUIManager.Instance.Alive()?.ShowDisplay(false); // The speedometer and the map would spoil the shot.
    }

    /// <summary>Turns off the light and mutes the car. Only muffled sirens come through the walls.</summary>
    public void GetDark(Vehicle? car)
    {
        isShut = true;
        inside.IsLit = false;
        inside.Shake();
        if (SoundManager.Instance)
            SoundManager.Instance.DoorSound();
        foreach (var source in car.Alive()?.GetComponentsInChildren<AudioSource>() ?? [])
            source.IsMuted = true;
        passing = [.. Truck.Police];
        foreach (var police in passing)
            police.SceneObject.GetOrAddComponent<LowPassFilter>().Cutoff = ThroughWalls;
        GamePlayUIManager.Instance.Alive()?.ShowDisplay(true);
    }

    /// <summary>Ends the shot when other cameras take over.</summary>
    public void End() => view.SetActive(false);

    protected override void OnDisabled()
    {
        if (isIn && !isShut)
            GamePlayUIManager.Instance.Alive()?.ShowDisplay(true);
    }

    protected override void OnFrame()
    {
        if (isShut)
            LetPolicePass();
        if (isIn || (wait -= Time.Delta) > 0f)
            return;
        wait = CallInterval;
        friend.SetTrigger(HumanMotions.Call);
    }

    void LetPolicePass()
    {
        var (nearest, along) = (ShinesIn, 0f);
        foreach (var police in passing)
        {
            if (!police)
                continue;
            var at = Transform.InverseTransformPoint(police.Transform.Position);
            var away = MathF.Abs(at.X) + MathF.Abs(at.Z - Math.Clamp(at.Z, 0f, TransportTruck.Length));
            if (away < nearest)
            {
                nearest = away;
                along = at.Z;
            }
        }
        var strength = 1f - nearest / ShinesIn;
        inside.ShowPassingLight(
            along,
            (Time.Now * FlashesPerSecond % 1f < 0.6f ? new Color(0.2f, 0.35f, 1f) : new Color(1f, 0.12f, 0.1f)) * strength
        );
    }
}
