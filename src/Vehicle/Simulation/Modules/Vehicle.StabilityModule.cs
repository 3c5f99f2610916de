namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Driving aids, balance and aerodynamics. The values are read in every step, so switches take effect at once. Properties of a disabled
    /// aid return a neutral value; the field keeps the real one.
    /// </summary>
    public sealed class StabilityModule
    {
        const float MinESPSpeedWithDonuts = 60f;

        public bool useAntiSwayBars = true;
        public bool useABS = true;
        public bool useHandbrakeABS = true;
        public bool useESP = true;

        /// <summary>Whether stability control starts only at a higher speed, to allow donuts.</summary>
        public bool ESPAllowDonuts = true;

        /// <summary>Traction control. Launch control needs it.</summary>
        public bool useTCS = true;

        public bool TCSAllowBurnouts = true;
        public bool useArcadeSteerHelpers = true;

        /// <summary>Not used by the simulation.</summary>
        public bool useSteeringHelper = true;

        public bool useDownforce = true;
        public float antiSwayFront = 10000f;
        public float antiSwayRear = 10000f;
        public float m_ABSThreshold = 0.1f;
        public float m_ESPStrength = 1f;
        public float m_ESPSpeedThreshold = 10f;
        public float m_TCSThreshold = 0.25f;
        public float arcadeLinearSteerHelperIntensity = 1f;
        public float arcadeAngularSteerHelperIntensity;
        public bool useCounterSteer = true;
        public float handlingRate = 1f;
        public float weightDistribution = 0.5f;

        /// <summary>Negative until computed.</summary>
        public float weightHeight = -1f;

        public float frontDownforce = 50f;
        public float rearDownforce = 50f;
        public float drag = 0.05f;
        public float angularDrag = 0.25f;
        public float dragScale = 1f;

        // Not used by the simulation: air resistance comes from `drag` and `dragScale`.
        public float dragCoefficient = 0.3f;
        public float verticalDragCoefficient = 0.5f;
        public float frontLateralDragCoefficient = 0.25f;
        public float rearLateralDragCoefficient = 0.25f;
        public float frontalArea = 1f;

        readonly Vehicle? vehicle;

        public StabilityModule() { }

        public StabilityModule(Vehicle vehicle)
        {
            this.vehicle = vehicle;
            TryRefreshWeightHeight();
        }

        public StabilityModule(StabilityModule module)
            : this(module.vehicle, module) { }

        /// <summary>
        /// Copies the module for another vehicle. Some values, such as <see cref="ESPAllowDonuts"/>, return to their defaults.
        /// </summary>
        public StabilityModule(Vehicle? vehicle, StabilityModule m)
        {
            useAntiSwayBars = m.useAntiSwayBars;
            useABS = m.useABS;
            useESP = m.useESP;
            useTCS = m.useTCS;
            useDownforce = m.useDownforce;
            useCounterSteer = m.useCounterSteer;
            antiSwayFront = m.antiSwayFront;
            antiSwayRear = m.antiSwayRear;
            m_ABSThreshold = m.m_ABSThreshold;
            m_ESPStrength = m.m_ESPStrength;
            m_TCSThreshold = m.m_TCSThreshold;
            (arcadeLinearSteerHelperIntensity, arcadeAngularSteerHelperIntensity) = (
                m.arcadeLinearSteerHelperIntensity,
                m.arcadeAngularSteerHelperIntensity
            );
            handlingRate = m.handlingRate;
            weightDistribution = m.weightDistribution;
            weightHeight = m.weightHeight;
            frontDownforce = m.frontDownforce;
            rearDownforce = m.rearDownforce;
            drag = m.drag;
            angularDrag = m.angularDrag;
            dragScale = m.dragScale;
            dragCoefficient = m.dragCoefficient;
            verticalDragCoefficient = m.verticalDragCoefficient;
            frontalArea = m.frontalArea;
            frontLateralDragCoefficient = m.frontLateralDragCoefficient;
            rearLateralDragCoefficient = m.rearLateralDragCoefficient;
            this.vehicle = vehicle;
            TryRefreshWeightHeight();
            m.TryRefreshWeightHeight();
        }

        public bool IsValid => vehicle;

        /// <summary>In N/m.</summary>
        public float AntiSwayFront
        {
            get => useAntiSwayBars ? antiSwayFront : 0f;
            set
            {
                if (useAntiSwayBars)
                    antiSwayFront = Utility.AtLeast(value, 0f);
            }
        }

        public float AntiSwayRear
        {
            get => useAntiSwayBars ? antiSwayRear : 0f;
            set
            {
                if (useAntiSwayBars)
                    antiSwayRear = Utility.AtLeast(value, 0f);
            }
        }

        /// <summary>Slip, 0 to 1, above which the anti-lock brakes act.</summary>
        public float ABSThreshold
        {
            get => useABS ? m_ABSThreshold : 1f;
            set
            {
                if (useABS)
                    m_ABSThreshold = Utility.Clamp01(value);
            }
        }

        public float TCSThreshold
        {
            get => useTCS ? m_TCSThreshold : 1f;
            set
            {
                if (useTCS)
                    m_TCSThreshold = Utility.Clamp01(value);
            }
        }
        public float ESPStrength
        {
            get => useESP ? m_ESPStrength : 0f;
            set
            {
                if (useESP)
                    m_ESPStrength = Utility.Clamp01(value);
            }
        }

        /// <summary>Speed, in km/h, above which stability control acts.</summary>
        public float ESPSpeedThreshold
        {
            get
            {
                if (!useESP)
                    return float.PositiveInfinity;
                return ESPAllowDonuts ? MathF.Max(m_ESPSpeedThreshold, MinESPSpeedWithDonuts) : m_ESPSpeedThreshold;
            }
            set
            {
                if (useESP)
                    m_ESPSpeedThreshold = Utility.AtLeast(value, ESPAllowDonuts ? MinESPSpeedWithDonuts : 1f);
            }
        }

        /// <summary>How strongly the car's velocity turns along with its heading, 0 to 2.</summary>
        public float ArcadeLinearSteerHelperIntensity
        {
            get => arcadeLinearSteerHelperIntensity;
            set => arcadeLinearSteerHelperIntensity = Utility.Limit(value, 0f, 2f);
        }

        public float ArcadeAngularSteerHelperIntensity
        {
            get => arcadeAngularSteerHelperIntensity;
            set => arcadeAngularSteerHelperIntensity = Utility.Limit(value, 0f, 2f);
        }

        public float SteerHelperLinearVelocityStrength
        {
            get => ArcadeLinearSteerHelperIntensity;
            set => ArcadeLinearSteerHelperIntensity = value;
        }
        public float SteerHelperAngularVelocityStrength
        {
            get => ArcadeAngularSteerHelperIntensity;
            set => ArcadeAngularSteerHelperIntensity = value;
        }

        public bool UseCounterSteer
        {
            get => useCounterSteer && !ToolkitBehaviour.HasInternalErrors && ToolkitBehaviour.Settings.useCounterSteer;
            set => useCounterSteer = value;
        }
        public bool UseLaunchControl => useTCS && !ToolkitBehaviour.HasInternalErrors && ToolkitBehaviour.Settings.useLaunchControl;

        /// <summary>How well the car holds the road, 0 to 1. With lower values it drifts more easily.</summary>
        public float HandlingRate
        {
            get => handlingRate;
            set => handlingRate = Utility.Clamp01(value);
        }

        /// <summary>Position of the center of mass: 0 over the front axle, 1 over the rear axle.</summary>
        public float WeightDistribution
        {
            get => weightDistribution;
            set => weightDistribution = Utility.Clamp01(value);
        }

        /// <summary>Height of the center of mass: 0 at the bottom of the body, 1 at its roof.</summary>
        public float WeightHeight
        {
            get => weightHeight;
            set => weightHeight = Utility.Clamp01(value);
        }

        public float FrontDownforce
        {
            get => useDownforce ? frontDownforce : 0f;
            set
            {
                if (useDownforce)
                    frontDownforce = value;
            }
        }
        public float RearDownforce
        {
            get => useDownforce ? rearDownforce : 0f;
            set
            {
                if (useDownforce)
                    rearDownforce = value;
            }
        }
        public float Drag
        {
            get => drag;
            set => drag = Utility.AtLeast(value, 0f);
        }
        public float AngularDrag
        {
            get => angularDrag;
            set => angularDrag = Utility.AtLeast(value, 0f);
        }
        public float DragScale
        {
            get => dragScale;
            set => dragScale = Utility.Limit(value, 0f, 2f);
        }

        public void TryRefreshWeightHeight()
        {
            if (vehicle && !(weightHeight >= 0f))
                vehicle.RefreshWeightHeight(this);
        }
    }
}
