namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        /// <summary>m/s into the ground at which a landing is as loud as it gets: a fall of some ten metres.</summary>
        const float LoudestLanding = 14f;

        readonly ImpactSources? impactSources;

        sealed class ImpactSources(Vehicle vehicle, ToolkitSettings.ImpactClips clips)
        {
            public readonly LevelledSourcesGroup Cars = new(vehicle, clips.cars),
                Walls = new(vehicle, clips.walls);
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
            readonly VehicleAudioSource?[]? low = Make(vehicle, clips.low, "LowImpactSFX"),
                medium = Make(vehicle, clips.medium, "MediumImpactSFX"),
                high = Make(vehicle, clips.high, "HighImpactSFX");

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

            /// <summary>A blow between two levels is a blend of both.</summary>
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

        /// <summary>By the square of the speed, in m/s, at which they met.</summary>
        public void CarImpact(float relativeVelocityMagnitudeSqr, Vector3 position)
        {
            if (!HasInternalErrors)
                impactSources?.Cars.Play(relativeVelocityMagnitudeSqr, position);
        }

        /// <summary>The harder, the louder: springs, tyres and whatever lies about in the car.</summary>
        public void Land(float speed)
        {
            if (!HasInternalErrors)
                PlayAny(impactSources?.Landings, Utility.Clamp01(speed / LoudestLanding) * Volume);
        }

        public void WallImpact(float relativeVelocityMagnitudeSqr, Vector3 position)
        {
            if (!HasInternalErrors)
                impactSources?.Walls.Play(relativeVelocityMagnitudeSqr, position);
        }
    }

    /// <summary>m/s along the blow; a slower touch is none.</summary>
    const float SoftestBlow = 1f;

    /// <summary>Metres that the player's picture gives way for each m/s of a blow, and at most. Below 1 m nothing is felt.</summary>
    const float ShakePerBlowSpeed = 0.17f,
        MostBlowShake = 1.3f;

    /// <summary>Only the part of the speed that goes into the other side is a blow: along a wall a car scrapes.</summary>
    protected override void OnCollisionEnter(Collision collision)
    {
        if (!Awaken || collision.Contacts.Count == 0)
            return;
        var hardest = HardestOf(collision);
        var speed = Vector3.Dot(collision.RelativeVelocity, hardest.Normal);
        if (MathF.Abs(speed) < SoftestBlow)
            return;
        if (collision.OtherObject.GetComponentInParent<Vehicle>())
            sfx?.CarImpact(speed * speed, hardest.Point);
        else
            sfx?.WallImpact(speed * speed, hardest.Point);
        if (ReferenceEquals(Manager?.PlayerVehicle, this))
            ShakePicture(Transform.InverseTransformDirection(speed * hardest.Normal));
    }

    /// <summary>A rail is touched at its face and on its edge: what counts is where it pushed.</summary>
    static ContactPoint HardestOf(Collision collision)
    {
        var (hardest, most) = (collision.Contacts[0], 0f);
        for (var i = 0; i < collision.Contacts.Count; i++)
            if (MathF.Abs(Vector3.Dot(collision.Impulse, collision.Contacts[i].Normal)) is var push && push > most)
                (hardest, most) = (collision.Contacts[i], push);
        return hardest;
    }

    /// <summary>A blow from the side throws the picture aside, away from what was hit; any other one throws it upwards.</summary>
    /// <param name="blow">m/s in the car's axes.</param>
    static void ShakePicture(Vector3 blow)
    {
        var metres = new Vector2(blow.X, MathF.Sqrt(blow.Y * blow.Y + blow.Z * blow.Z)) * ShakePerBlowSpeed;
        VehicleFollower.Instance.Alive()?.ApplyCollisionShaking(metres * MathF.Min(1f, MostBlowShake / metres.Length()));
    }
}
