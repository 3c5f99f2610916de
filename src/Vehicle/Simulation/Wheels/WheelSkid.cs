namespace Rigwork.Core;

/// <summary>A trail, smoke and a sound under a wheel that skids.</summary>
[CallOrder(20)]
public sealed class WheelSkid : Component
{
    /// <summary>Metres below the wheel in which there must be ground.</summary>
    const float Reach = 0.5f;

    public float skidThreshold = 0.25f;
    [Authored] public RigidBody? carRb;
    [Authored] public TrailRenderer? trail;
    [Authored] public ParticleSystem? smokeParticle;
    [Authored(Optional = true)] public AudioSource? SkidAudioSource;

    [Runtime] Vehicle? vehicle;

    protected override void OnStart()
    {
        if (carRb) vehicle = carRb.GetComponent<Vehicle>();
        StopSkidding();
    }

    protected override void OnPhysicsStep()
    {
        if (!carRb)
        {
            if (trail) trail.SceneObject.SetActive(false);
            return;
        }
        if (!vehicle) return;
        ref readonly var stats = ref vehicle.Stats;
        var forward = MathF.Abs(stats.averageRearWheelsForwardSlip);
        var sideways = MathF.Abs(stats.averageRearWheelsSidewaysSlip);
        var isBrakingHard = vehicle.Inputs.BrakePedal > 0f && stats.currentSpeed > 20f && vehicle.CurrentGearToString == "N";
        var isSkidding = sideways > skidThreshold || forward > 0.7f * skidThreshold || isBrakingHard;

        if (isSkidding && Physics.Raycast(Transform.Position, -Transform.Up, out var ground, Reach))
            Skid(ground, Utility.Clamp01(2f * (forward + sideways) + stats.currentSpeed * 0.02f), stats.currentSpeed);
        else StopSkidding();
    }

    void Skid(in RaycastHit ground, float strength, float speed)
    {
        if (trail)
        {
            trail.IsEmitting = true;
            trail.Transform.Position = ground.Point + ground.Normal * 0.02f;
        }
        if (smokeParticle)
        {
            smokeParticle.Transform.Position = ground.Point + ground.Normal * 0.05f;
            smokeParticle.EmissionRate = strength * 35f + 5f;
        }
        if (!SkidAudioSource) return;
        if (!SkidAudioSource.IsPlaying && speed > 20f)
        {
            (SkidAudioSource.SpatialBlend, SkidAudioSource.MaxDistance) = (1f, 30f);
            SkidAudioSource.Play();
        }
        SkidAudioSource.Volume = strength * 0.6f + 0.2f;
    }

    void StopSkidding()
    {
        if (trail) trail.IsEmitting = false;
        if (smokeParticle) smokeParticle.EmissionRate = 0f;
        if (SkidAudioSource && SkidAudioSource.IsPlaying) SkidAudioSource.Stop();
    }
}
