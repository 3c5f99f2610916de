namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>The stability module's effective values.</summary>
    public readonly struct StabilityAccess(StabilityModule m)
    {
        public readonly bool useAntiSwayBars = m.useAntiSwayBars;
        public readonly float antiSwayFront = m.AntiSwayFront,
            antiSwayRear = m.AntiSwayRear;
        public readonly bool useABS = m.useABS;
        public readonly float ABSThreshold = m.ABSThreshold;
        public readonly bool useESP = m.useESP,
            ESPAllowDonuts = m.ESPAllowDonuts;
        public readonly float ESPStrength = m.ESPStrength,
            ESPSpeedThreshold = m.ESPSpeedThreshold;
        public readonly bool useTCS = m.useTCS,
            TCSAllowBurnouts = m.TCSAllowBurnouts;
        public readonly float TCSThreshold = m.TCSThreshold;
        public readonly bool useSteeringHelper = m.useArcadeSteerHelpers,
            useCounterSteer = m.UseCounterSteer,
            useLaunchControl = m.UseLaunchControl;
        public readonly float steerHelperLinearVelocityStrength = m.ArcadeLinearSteerHelperIntensity,
            steerHelperAngularVelocityStrength = m.ArcadeAngularSteerHelperIntensity;
        public readonly float handlingRate = m.handlingRate,
            weightDistribution = m.weightDistribution,
            weightHeight = m.weightHeight;
        public readonly bool useDownforce = m.useDownforce;
        public readonly float frontDownforce = m.FrontDownforce,
            rearDownforce = m.RearDownforce;
        public readonly float drag = m.drag,
            angularDrag = m.angularDrag,
            dragScale = m.dragScale;

        public static implicit operator StabilityAccess(StabilityModule module) => new(module);
    }
}
