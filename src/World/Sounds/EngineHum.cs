using Rigwork.Core;

namespace ZarnWorld;

/// <summary>A plain engine sound that follows the engine speed, until cars have their own.</summary>
public sealed class EngineHum : Component
{
    const string ClipPath = "Sounds/Engine";
    /// <summary>Engine speed at which the clip sounds as it was made: sixty strokes a second of four cylinders.</summary>
    const float ClipRpm = 1800f;

    [Runtime] Vehicle car = null!;
    [Runtime] AudioSource source = null!;

    protected override void OnCreated()
    {
        car = GetComponent<Vehicle>()!;
        var assets = Game.Current.Assets;
        if (!assets.Exists(ClipPath)) assets.Register(ClipPath, GameSounds.Engine);
        source = SceneObject.AddComponent<AudioSource>(s =>
        {
            s.Clip = assets.Load<AudioClip>(ClipPath);
            s.Loops = true;
            s.PlaysOnStart = true;
            s.SpatialBlend = 1f;
            s.MinDistance = 6f;
        });
    }

    protected override void OnFrame()
    {
        var rpm = car.Stats.engineRPM;
        source.Pitch = MathF.Max(rpm / ClipRpm, 0.2f);
        // Louder on the throttle than when it only runs along.
        source.Volume = rpm < 100f ? 0f : 0.25f + 0.3f * car.Inputs.Fuel + 0.1f * rpm / 7000f;
    }
}
