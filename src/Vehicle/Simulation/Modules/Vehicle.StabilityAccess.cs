namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Snapshot of the effective values of a <see cref="StabilityModule"/>.</summary>
    public readonly struct StabilityAccess(StabilityModule m)
    {
        public readonly bool useAntiSwayBars = m.useAntiSwayBars;
        public readonly float antiSwayFront = m.AntiSwayFront;
        public readonly float antiSwayRear = m.AntiSwayRear;
        public readonly bool useABS = m.useABS;
        public readonly float ABSThreshold = m.ABSThreshold;
        public readonly bool useESP = m.useESP;
        public readonly bool ESPAllowDonuts = m.ESPAllowDonuts;
        public readonly float ESPStrength = m.ESPStrength;
        public readonly float ESPSpeedThreshold = m.ESPSpeedThreshold;
        public readonly bool useTCS = m.useTCS;
        public readonly bool TCSAllowBurnouts = m.TCSAllowBurnouts;
        public readonly float TCSThreshold = m.TCSThreshold;
        public readonly bool useSteeringHelper = m.useArcadeSteerHelpers;
        public readonly bool useCounterSteer = m.UseCounterSteer;
        public readonly bool useLaunchControl = m.UseLaunchControl;
        public readonly float steerHelperLinearVelocityStrength = m.ArcadeLinearSteerHelperIntensity;
        public readonly float steerHelperAngularVelocityStrength = m.ArcadeAngularSteerHelperIntensity;
        public readonly float handlingRate = m.handlingRate;
        public readonly float weightDistribution = m.weightDistribution;
        public readonly float weightHeight = m.weightHeight;
        public readonly bool useDownforce = m.useDownforce;
        public readonly float frontDownforce = m.FrontDownforce;
        public readonly float rearDownforce = m.RearDownforce;
        public readonly float drag = m.drag;
        public readonly float angularDrag = m.angularDrag;
        public readonly float dragScale = m.dragScale;

        public static implicit operator StabilityAccess(StabilityModule module) => new(module);
    }
}
