using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The last picture of the last run, over the shoulder of a friend who has waited in the lorry: he lets the door fall, it gets dark, and
/// the police shoot past outside.
/// </summary>
public sealed class LorryEnd : Component
{
    /// <summary>Over the player's own camera, under those behind the results.</summary>
    const float Depth = 8.5f,
        FieldOfView = 46f;

    /// <summary>Metres before that camera is nothing: it looks through the wall behind it.</summary>
    const float Near = 1.75f;

    /// <summary>Seconds between two calls to come in.</summary>
    const float CallInterval = 2.2f;

    /// <summary>Metres beside the lorry from which on the police's lamps shine in, and how often they change from blue to red.</summary>
    const float ShinesIn = 26f,
        FlashesPerSecond = 2.4f;

    /// <summary>Hz: what comes of a siren through the walls.</summary>
    const float ThroughWalls = 620f;

    [Authored]
    public LorryInside inside = null!;

    [Authored]
    public Animator friend = null!;

    [Authored]
    public SceneObject view = null!;

    [Runtime]
    float wait;

    [Runtime]
    bool isIn,
        isShut;

    /// <summary>Who shoots past while it is dark.</summary>
    [Runtime]
    SimpleAICar[] passing = [];

    public static void Add(SceneObject lorry, LorryInside inside)
    {
        const float floor = CarLorry.Floor,
            step = CarLorry.Length + CarLorry.StepDepth / 2f;
        var friend = StoryFigures.AddHelper(lorry.Transform, new(-0.6f, floor + CarLorry.StepUp, step), heading: 180f);
        var view = new SceneObject("View", lorry.Transform);
        Vector3 eye = new(0.35f, floor + 2f, step + 2.1f),
            seen = new(-0.1f, floor + 0.8f, 8f);
        (view.Transform.LocalPosition, view.Transform.LocalRotation) = (eye, Rotations.Look(seen - eye));
        view.AddComponent<Camera>(static c => (c.Far, c.Near, c.Depth, c.FieldOfView) = (400f, Near, Depth, FieldOfView));
        view.SetActive(false);
        lorry.AddComponent<LorryEnd>(e => (e.inside, e.friend, e.view) = (inside, friend, view));
    }

    /// <summary>The car is in, the door begins to fall.</summary>
    public void Begin()
    {
        isIn = true;
        friend.SetTrigger(HumanMotions.PullDown);
        view.SetActive(true);
        ShowDisplay(false);
    }

    /// <summary>Nothing is heard but what comes through the walls.</summary>
    public void GetDark(Vehicle? car)
    {
        isShut = true;
        inside.IsLit = false;
        inside.Shake();
        if (SoundManager.Instance)
            SoundManager.Instance.DoorSound();
        foreach (var source in car.Alive()?.GetComponentsInChildren<AudioSource>() ?? [])
            source.IsMuted = true;
        passing = [.. Lorry.Police];
        foreach (var police in passing)
            police.SceneObject.GetOrAddComponent<LowPassFilter>().Cutoff = ThroughWalls;
        ShowDisplay(true);
    }

    /// <summary>Others look at the lorry now.</summary>
    public void End() => view.SetActive(false);

    /// <summary>Speedometer and map have no place in this picture.</summary>
    static void ShowDisplay(bool on)
    {
        if (GamePlayUIManager.Instance.Alive()?.carPanel.Alive() is { } display)
            display.Opacity = on ? 1f : 0f;
    }

    protected override void OnDisabled()
    {
        if (isIn && !isShut)
            ShowDisplay(true);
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
            var away = MathF.Abs(at.X) + MathF.Abs(at.Z - Math.Clamp(at.Z, 0f, CarLorry.Length));
            if (away < nearest)
                (nearest, along) = (away, at.Z);
        }
        var strength = 1f - nearest / ShinesIn;
        inside.LetPass(
            along,
            (Time.Now * FlashesPerSecond % 1f < 0.6f ? new Color(0.2f, 0.35f, 1f) : new Color(1f, 0.12f, 0.1f)) * strength
        );
    }
}
