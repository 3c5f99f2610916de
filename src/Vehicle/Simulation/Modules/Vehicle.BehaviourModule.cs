namespace Rigwork.Core;

public partial class Vehicle
{
    public enum VehicleType
    {
        Car,
        HeavyTruck,
    }

    public enum CarClass
    {
        AmericanMuscle,
        Elite,
        F1,
        Road,
        Super,
        Electric,
    }

    public enum HeavyTruckClass
    {
        Road,
        Sport,
        Electric,
    }

    public enum Aspiration
    {
        Natural,
        Turbocharger,
        Supercharger,
        Mix,
    }

    /// <summary>
    /// The car's engine and chargers, weight, power and torque, fuel, nitrous, and brakes. Other classes should read the properties: they
    /// look up the presets, add the car's own offsets, and return 0 for anything switched off.
    /// </summary>
    public sealed partial class BehaviourModule(Vehicle vehicle)
    {
        const float MinCurbWeight = 10f;

        readonly Vehicle vehicle = vehicle;

        public VehicleType vehicleType;
        public CarClass carClass = CarClass.Road;
        public HeavyTruckClass heavyTruckClass;
        public bool useRevLimiter = true;
        public bool useExhaustEffects = true;

        /// <summary>Not used by the simulation.</summary>
        public float powerTorqueOutputScale;

        /// <summary>Not used by the simulation.</summary>
        public float frontRearOutputFactor = 0.5f;

        public bool IsValid => vehicle;

        // ---- Weight, in kg ----

        float curbWeight = 1500f;
        float turbochargerWeight;
        float superchargerWeight;

        /// <summary>Includes the weight that the chargers add.</summary>
        public float CurbWeight
        {
            get => curbWeight + turbochargerWeight + superchargerWeight;
            set
            {
                if (isTurbocharged && Turbocharger is { } turbo)
                    value -= turbochargerWeight = AddedMass(turbo);
                if (isSupercharged && Supercharger is { } super)
                    value -= superchargerWeight = AddedMass(super);
                curbWeight = Utility.AtLeast(value, MinCurbWeight);
            }
        }

        static float AddedMass(VehicleCharger charger) => charger.isStock ? 0f : charger.massDifference;

        // ---- Speed ----

        /// <summary>In km/h. Automatic gear ratios are computed for this speed.</summary>
        public float topSpeed = 270f;

        /// <summary>Can be set only while the gear ratios are automatic.</summary>
        public float TopSpeed
        {
            get => topSpeed;
            set
            {
                if (!vehicle.Transmission.AutoGearRatios)
                    return;
                topSpeed = Utility.AtLeast(value, 1f);
                vehicle.Transmission.RefreshGears();
            }
        }

        // ---- Fuel ----

        /// <summary>Whether there is one combined figure for the consumption, or one each for city and highway.</summary>
        public Utility.Precision fuelConsumptionPrecision = Utility.Precision.Advanced;

        public float fuelCapacity = 50f;
        float fuelConsumptionCity = 20f;
        float fuelConsumptionHighway = 10f;
        float fuelConsumptionCombined = 15f;
        bool useRegenerativeBrakes = true;
        float exhaustFlameEmissionProbability = 0.5f;

        bool HasBothFigures => fuelConsumptionPrecision == Utility.Precision.Advanced;

        /// <summary>In liters.</summary>
        public float FuelCapacity
        {
            get => fuelCapacity;
            set => fuelCapacity = Utility.AtLeast(value, 0f);
        }

        /// <summary>In liters per 100 km.</summary>
        public float FuelConsumptionCity
        {
            get => HasBothFigures ? fuelConsumptionCity : fuelConsumptionCombined;
            set
            {
                if (HasBothFigures)
                    fuelConsumptionCity = Utility.AtLeast(value, 0f);
            }
        }

        public float FuelConsumptionHighway
        {
            get => HasBothFigures ? fuelConsumptionHighway : fuelConsumptionCombined;
            set
            {
                if (HasBothFigures)
                    fuelConsumptionHighway = Utility.AtLeast(value, 0f);
            }
        }

        public float FuelConsumptionCombined
        {
            get => HasBothFigures ? Utility.Average(fuelConsumptionCity, fuelConsumptionHighway) : fuelConsumptionCombined;
            set
            {
                if (!HasBothFigures)
                    fuelConsumptionCombined = Utility.AtLeast(value, 0f);
            }
        }

        public bool UseRegenerativeBrakes
        {
            get => vehicle.IsElectric && useRegenerativeBrakes;
            set
            {
                if (vehicle.IsElectric)
                    useRegenerativeBrakes = value;
            }
        }

        /// <summary>Probability, 0 to 1, that the exhaust pops or gurgles, for example when the driver lifts off.</summary>
        public float ExhaustFlameEmissionProbability
        {
            get => useExhaustEffects ? exhaustFlameEmissionProbability : 0f;
            set
            {
                if (useExhaustEffects)
                    exhaustFlameEmissionProbability = Utility.Clamp01(value);
            }
        }

        // ---- Nitrous ----

        public bool useNOS;
        public int m_NOSBottlesCount = 4;
        public float m_NOSCapacity = 1f;
        public float m_NOSBoost = 0.5f;
        public float m_NOSConsumption = 0.5f;
        public float m_NOSBarValue = 0.5f;
        public float m_NOSRegenerateTime = 3f;

        public int NOSBottlesCount
        {
            get => m_NOSBottlesCount;
            set => m_NOSBottlesCount = Math.Clamp(value, 1, 10);
        }

        /// <summary>Capacity of one bottle.</summary>
        public float NOSCapacity
        {
            get => m_NOSCapacity;
            set => m_NOSCapacity = Utility.Limit(value, 0f, 9f);
        }

        /// <summary>Extra torque while nitrous burns, as a share.</summary>
        public float NOSBoost
        {
            get => m_NOSBoost;
            set => m_NOSBoost = Utility.Clamp01(value);
        }

        public float NOSConsumption
        {
            get => m_NOSConsumption;
            set => m_NOSConsumption = Utility.Clamp01(value);
        }
        public float NOSBarValue
        {
            get => m_NOSBarValue;
            set => m_NOSBarValue = Utility.Clamp01(value);
        }

        /// <summary>Time without use after which the nitrous starts to refill, in seconds.</summary>
        public float NOSRegenerateTime
        {
            get => m_NOSRegenerateTime;
            set => m_NOSRegenerateTime = Utility.Limit(value, 0f, 30f);
        }

        // ---- Brakes ----

        BrakeModule? frontBrakes;
        BrakeModule? rearBrakes;
        public BrakeModule FrontBrakes => frontBrakes ??= new();
        public BrakeModule RearBrakes => rearBrakes ??= new();
    }
}
