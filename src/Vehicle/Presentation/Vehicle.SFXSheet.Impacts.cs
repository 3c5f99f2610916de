namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        /// <summary>Impact speed, in m/s, at which a landing is loudest: a fall of about ten meters.</summary>
        const float FullVolumeLandingSpeed = 14f;

        readonly ImpactSources? impactSources;

        sealed class ImpactSources(Vehicle vehicle, ToolkitSettings.ImpactClips clips)
        {
            public readonly LevelledSourcesGroup Cars = new(vehicle, clips.cars);
            public readonly LevelledSourcesGroup Walls = new(vehicle, clips.walls);
            public readonly VehicleAudioSource?[]? Landings = VehicleAudio.NewAudioSources(
                clips.landings,
                vehicle,
                "LandingSFX",
                5f,
                40f,
                0f,
                false,
                false,
                true,
                0f,
                Settings.audioMixers?.environmentalEffects
            );
        }

        sealed class LevelledSourcesGroup(Vehicle vehicle, ToolkitSettings.LevelledClipsGroup clips)
        {
            readonly VehicleAudioSource?[]? low = Make(vehicle, clips.low, "LowImpactSFX");
            readonly VehicleAudioSource?[]? medium = Make(vehicle, clips.medium, "MediumImpactSFX");
            readonly VehicleAudioSource?[]? high = Make(vehicle, clips.high, "HighImpactSFX");

            static VehicleAudioSource?[]? Make(Vehicle vehicle, AudioClip[] clips, string name) =>
                VehicleAudio.NewAudioSources(
                    clips,
                    vehicle,
                    name,
                    5f,
                    40f,
                    0f,
                    false,
                    false,
                    true,
                    0f,
                    Settings.audioMixers?.environmentalEffects
                );

            /// <summary>Plays an impact as a blend of the two nearest levels.</summary>
            public void Play(float velocitySqr, Vector3 position)
            {
                var lowSqr = Settings.damageLowVelocity * Settings.damageLowVelocity;
                var mediumSqr = Settings.damageMediumVelocity * Settings.damageMediumVelocity;
                var highSqr = Settings.damageHighVelocity * Settings.damageHighVelocity;
                var toMedium = Utility.InverseLerp(lowSqr, mediumSqr, velocitySqr);
                var toHigh = Utility.InverseLerp(mediumSqr, highSqr, velocitySqr);
                PlayLevel(low, Utility.InverseLerp(0f, lowSqr, velocitySqr) - toMedium, position);
                PlayLevel(medium, toMedium - toHigh, position);
                PlayLevel(high, toHigh, position);
            }

            void PlayLevel(VehicleAudioSource?[]? sources, float share, Vector3 position)
            {
                if (PlayAny(sources, share * Volume * clips.Volume) is { } source)
                    source.Transform.Position = position;
            }
        }

        /// <summary>Plays the sound of a collision with another car.</summary>
        /// <param name="relativeVelocityMagnitudeSqr">Square of the impact speed, in m²/s².</param>
        public void CarImpact(float relativeVelocityMagnitudeSqr, Vector3 position)
        {
            if (!HasInternalErrors)
                impactSources?.Cars.Play(relativeVelocityMagnitudeSqr, position);
        }

        /// <summary>Plays the sound of a landing: springs, tires and loose parts. Harder landings are louder.</summary>
        public void Land(float speed)
        {
            if (!HasInternalErrors)
                PlayAny(impactSources?.Landings, Utility.Clamp01(speed / FullVolumeLandingSpeed) * Volume);
        }

        public void WallImpact(float relativeVelocityMagnitudeSqr, Vector3 position)
        {
            if (!HasInternalErrors)
                impactSources?.Walls.Play(relativeVelocityMagnitudeSqr, position);
        }
    }

    /// <summary>Impact speed, in m/s, below which a touch has no effect.</summary>
    const float MinImpactSpeed = 1f;

    /// <summary>
    /// Distance that an impact moves the player's camera, in meters per m/s of impact speed. Movements of less than 1 m are skipped.
    /// </summary>
    const float ShakePerImpactSpeed = 0.17f;

    /// <summary>Maximum distance that an impact moves the player's camera, in meters.</summary>
    const float MaxImpactShake = 1.3f;

    /// <summary>Only the speed toward the other object counts as an impact. A car that slides along a wall merely scrapes it.</summary>
    protected override void OnCollisionEnter(Collision collision)
    {
        if (!Awaken || collision.Contacts.Count == 0)
            return;
        var strongest = StrongestContact(collision);
        var speed = Vector3.Dot(collision.RelativeVelocity, strongest.Normal);
        if (MathF.Abs(speed) < MinImpactSpeed)
            return;
        if (collision.OtherObject.GetComponentInParent<Vehicle>())
            sfx?.CarImpact(speed * speed, strongest.Point);
        else
            sfx?.WallImpact(speed * speed, strongest.Point);
        inputs.RumbleOnImpact(this, MathF.Abs(speed));
        if (ReferenceEquals(Manager?.PlayerVehicle, this))
            ShakePicture(Transform.InverseTransformDirection(speed * strongest.Normal));
    }

    /// <summary>
    /// Returns the contact that received most of the impulse. A rail, for example, is touched at its face and at its edge.
    /// </summary>
    static ContactPoint StrongestContact(Collision collision)
    {
        var (strongest, maxPush) = (collision.Contacts[0], 0f);
        for (var i = 0; i < collision.Contacts.Count; i++)
            if (MathF.Abs(Vector3.Dot(collision.Impulse, collision.Contacts[i].Normal)) is var push && push > maxPush)
            {
                strongest = collision.Contacts[i];
                maxPush = push;
            }
        return strongest;
    }

    /// <summary>Pushes the camera after an impact: away from the obstacle if the impact came from the side, otherwise upward.</summary>
    /// <param name="impact">Impact speed in the car's axes, in m/s.</param>
    static void ShakePicture(Vector3 impact)
    {
        var offset = new Vector2(impact.X, MathF.Sqrt(impact.Y * impact.Y + impact.Z * impact.Z)) * ShakePerImpactSpeed;
        VehicleFollower.Instance.Alive()?.ApplyCollisionShaking(offset * MathF.Min(1f, MaxImpactShake / offset.Length()));
    }
}
