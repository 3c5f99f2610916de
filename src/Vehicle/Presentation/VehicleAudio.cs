namespace Rigwork;

public static partial class VehicleAudio
{
    /// <summary>Where each kind of sound is mixed.</summary>
    public sealed class MixersGroup
    {
        public AudioGroup? chargersEffects, exhaustEffects, transmission, brakeEffects, supercharger, turbocharger, wheelEffects, NOS,
            environmentalEffects;
    }

    public struct EngineMixersGroup
    {
        public AudioGroup? engine, exhaust;
    }
}
