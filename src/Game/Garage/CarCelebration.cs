using System.Collections;
using System.Numerics;

namespace ZarnStudios;

/// <summary>Celebrates a purchase in the showroom: the car turns once, its lights flash, its engine starts, and confetti falls.</summary>
public sealed class CarCelebration : Component
{
    const float SecondsToTurn = 6f;
    const float StarterSeconds = 0.45f;
    const int Flashes = 2;
    const float FlashSeconds = 0.22f;

    /// <summary>Height from which the confetti falls, in meters above the floor.</summary>
    const float ConfettiHeight = 4.4f;

    static readonly Dictionary<string, Color> lamps = new()
    {
        [nameof(Finish.HeadLamp)] = new(2f, 2f, 1.8f),
        [nameof(Finish.TailLamp)] = new(1.8f, 0.1f, 0.07f),
        [nameof(Finish.BrakeLamp)] = new(1.8f, 0.1f, 0.07f),
        [nameof(Finish.Indicator)] = new(2f, 0.9f, 0.1f),
    };

    /// <summary>
    /// Runs on the turntable rather than on the car, because the purchased car replaces the one on show during the celebration.
    /// </summary>
    public static void Begin(Transform turntable, string carId)
    {
        turntable.SceneObject.AddComponent<CarCelebration>(f => f.carId = carId);
        Celebration.AddPaperRain(turntable.Parent!, ConfettiHeight);
    }

    string carId = "";

    protected override void OnStart()
    {
        TurnOnce();
        SceneObject.AddComponent<AudioSource>(s => (s.Clip, s.PlaysOnStart) = (FirstStart.Starter, true));
        SceneObject.AddComponent<AudioSource>(s => s.Clip = FirstStart.Of(carId)).PlayDelayed(StarterSeconds);
        StartRoutine(Flash());
    }

    void TurnOnce()
    {
        if (GetComponent<Turntable>() is { } always)
            always.Enabled = false;
        ShowFront();
        var from = Transform.LocalRotation;
        Tween
            .Progress(SecondsToTurn, share =>
                Transform.LocalRotation = from * Quaternion.CreateFromAxisAngle(Vector3.UnitY, share * MathF.Tau)
            )
            .Ease(Easings.InOutSine)
            .For(this)
            .OnComplete(() =>
            {
                if (GetComponent<Turntable>() is { } always)
                    always.Enabled = true;
            });
    }

    /// <summary>Turns the front of the car to the camera, slightly from the side.</summary>
    void ShowFront()
    {
        const float yaw = -32f; // In degrees. The nose points away from the text.
        if (Camera.Main.Alive() is not { } camera)
            return;
        var direction = camera.Transform.Position - Transform.Position;
        Transform.Rotation = Rotations.Look(Vector3.Normalize(direction with { Y = 0f })) * Rotations.FromEuler(0f, yaw, 0f);
    }

    IEnumerator Flash()
    {
        yield return Wait.Seconds(StarterSeconds);
        for (var i = 0; i < Flashes; i++)
        {
            Light(1f);
            yield return Wait.Seconds(FlashSeconds);
            Light(0f);
            yield return Wait.Seconds(FlashSeconds);
        }
    }

    void Light(float brightness)
    {
        foreach (var part in GetComponentsInChildren<MeshRenderer>())
            if (Array.Exists(part.SharedMaterials, static one => one is not null && lamps.ContainsKey(one.Name)))
                foreach (var material in part.Materials)
                    if (material is not null && lamps.TryGetValue(material.Name, out var color))
                        material.Emission = color * brightness;
    }
}
