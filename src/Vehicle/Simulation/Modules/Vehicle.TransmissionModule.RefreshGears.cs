namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class TransmissionModule
    {
        // Speeds in km/h: the ones a gear reaches at the redline, and at the engine's lowest speed.
        float[]? speedTargets,
            minSpeedTargets;

        /// <summary>The second set is that of the rear axle, with a double gearbox.</summary>
        float[]? gearRatios,
            gearRatios2;
        float reverseSpeedTarget = 50f,
            reverseMinSpeedTarget = 5f;
        float reverseGearRatio = 2f,
            reverseGearRatio2 = 2f;

        public static float GetRatioFromSpeed(float speed, float wheelRadius, float rpm) => Utility.RPMToSpeed(rpm, wheelRadius) / speed;

        public static float GetSpeedFromRatio(float ratio, float wheelRadius, float rpm) => Utility.RPMToSpeed(rpm, wheelRadius) / ratio;

        /// <summary>Works out ratios from speeds, or speeds from ratios. Does nothing while the car runs.</summary>
        public void RefreshGears()
        {
            if (!vehicle || vehicle.Awaken || vehicle.Engine is not { } engine)
                return;

            var (isDouble, isAuto) = (UseDoubleGearbox, AutoGearRatios);
            var (front, rear) = DrivenRadii(isDouble);
            if (front + rear == 0f)
                return; // A car that isn't on stage yet can't be measured: its start calls again.

            var areTargetsNew = IsMissing(speedTargets);
            if (areTargetsNew)
                speedTargets = new float[gearsCount];
            var areRatiosNew = areTargetsNew || IsMissing(gearRatios);
            if (areRatiosNew)
                gearRatios = new float[gearsCount];
            if (isDouble && (areTargetsNew || IsMissing(gearRatios2)))
            {
                gearRatios2 = new float[gearsCount];
                areRatiosNew = true;
            }
            minSpeedTargets = new float[gearsCount];
            var (speeds, ratios, ratios2) = (speedTargets!, gearRatios!, gearRatios2);

            var radius = isDouble ? (front + rear) * 0.5f : front + rear;
            var firstSetRadius = isDouble ? front : front + rear;

            for (var i = 0; i < gearsCount; i++)
            {
                if (areRatiosNew || isAuto)
                {
                    if (areTargetsNew || i == gearsCount - 1)
                        speeds[i] = Utility.Round(vehicle.Behaviour.topSpeed * (i + 1) / gearsCount, 1);
                    ratios[i] = RatioFor(speeds[i], firstSetRadius);
                    if (isDouble)
                        ratios2![i] = RatioFor(speeds[i], rear);
                }
                else
                    speeds[i] = SpeedAt(isDouble ? MathF.Max(ratios[i], ratios2![i]) : ratios[i], engine.redlineRPM);

                var isStandingStart = i == 0 && vehicle.IsElectric;
                minSpeedTargets[i] = isStandingStart
                    ? 0f
                    : SpeedAt(isDouble ? MathF.Min(ratios[i], ratios2![i]) : ratios[i], engine.minimumRPM);
                if (!GetGearShiftOverrideSpeed(i, out _))
                    SetGearShiftOverrideSpeed(i, false, speeds[i]);
            }

            if (areRatiosNew)
            {
                reverseGearRatio = 2f * ratios.Average();
                if (isDouble)
                    reverseGearRatio2 = 2f * ratios2!.Average();
            }
            if (isAuto && !areRatiosNew)
                reverseGearRatio = RatioFor(reverseSpeedTarget, firstSetRadius);
            else
                reverseSpeedTarget = Utility.Limit(
                    SpeedAt(isDouble ? MathF.Max(reverseGearRatio, reverseGearRatio2) : reverseGearRatio, engine.redlineRPM),
                    1f,
                    vehicle.TopSpeed
                );
            reverseMinSpeedTarget = vehicle.IsElectric
                ? 0f
                : SpeedAt(isDouble ? MathF.Min(reverseGearRatio, reverseGearRatio2) : reverseGearRatio, engine.minimumRPM);

            vehicle.topSpeed = isAuto ? vehicle.Behaviour.topSpeed : speeds[^1];

            float RatioFor(float speed, float wheelRadius) =>
                Utility.Round(GetRatioFromSpeed(speed * finalGearRatio, wheelRadius, engine.redlineRPM), 3);
            float SpeedAt(float ratio, float rpm) => Utility.Round(GetSpeedFromRatio(ratio, radius, rpm), 1) / finalGearRatio;
        }

        /// <summary>Back to automatic ratios.</summary>
        public void ResetGears()
        {
            if (!vehicle)
                return;
            (reverseGearRatio, reverseSpeedTarget) = (0f, 0f);
            gearRatios = gearRatios2 = speedTargets = null;
            autoGearRatios = true;
            RefreshGears();
        }

        bool IsMissing(float[]? table) => table?.Length != GearsCount;

        /// <summary>Mean radius of each driven axle. With one gearbox for both, the centre differential shares them out.</summary>
        (float Front, float Rear) DrivenRadii(bool isDouble)
        {
            float front = 0f,
                rear = 0f;
            foreach (var wheel in vehicle.MotorWheels)
            {
                if (!wheel.Instance)
                    continue;
                if (wheel.IsFrontWheel)
                    front += wheel.Instance!.Radius;
                else
                    rear += wheel.Instance!.Radius;
            }
            var toRear = 1f;
            var toFront = 1f;
            if (!isDouble && CenterDifferential is { } center)
                (toFront, toRear) = (center.BiasAB, 1f - center.BiasAB);
            if (vehicle.FrontMotorWheelsCount > 0)
                front *= toFront / vehicle.FrontMotorWheelsCount;
            if (vehicle.RearMotorWheelsCount > 0)
                rear *= toRear / vehicle.RearMotorWheelsCount;
            return (front, rear);
        }
    }
}
