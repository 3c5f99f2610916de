/*
 * Keeps the speed and ratio tables of the gears consistent with each other. RefreshGears measures
 * the driven wheels, allocates tables whose length no longer fits the gear count, and then derives
 * ratios from speeds or speeds from ratios, depending on AutoGearRatios. Newly allocated ratios
 * are seeded from speeds in both modes. Reverse gear and the car's top speed follow from the
 * finished tables. ResetGears drops the tables to force this seeding again.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class TransmissionModule
    {
        /// <summary>Speed of each gear at the redline, in km/h.</summary>
        float[]? speedTargets;

        /// <summary>Speed of each gear at the engine's minimum RPM, in km/h.</summary>
        float[]? minSpeedTargets;

        /// <summary>Ratio of each gear. With a double gearbox, this is only for the front axle.</summary>
        float[]? gearRatios;

        /// <summary>Ratio of each gear for the rear axle, with a double gearbox.</summary>
        float[]? gearRatios2;

        /// <summary>
        /// The first refresh that completes replaces these values, except that reverseGearRatio2
        /// changes only with a double gearbox.
        /// </summary>
        float reverseSpeedTarget = 50f;
        float reverseMinSpeedTarget = 5f;
        float reverseGearRatio = 2f;
        float reverseGearRatio2 = 2f;

        /// <summary>
        /// If the wheels would turn at 400 km/h at this RPM without gearing, a speed of 100 needs a
        /// ratio of 4.
        /// </summary>
        public static float GetRatioFromSpeed(float speed, float wheelRadius, float rpm) => Utility.RPMToSpeed(rpm, wheelRadius) / speed;

        public static float GetSpeedFromRatio(float ratio, float wheelRadius, float rpm) => Utility.RPMToSpeed(rpm, wheelRadius) / ratio;

        /// <summary>Computes the ratios from the speeds, or the speeds from the ratios. Does nothing once the car is initialized.</summary>
        public void RefreshGears()
        {
            if (!vehicle || vehicle.Awaken || vehicle.Engine is not { } engine)
                return;

            var (isDouble, isAuto) = (UseDoubleGearbox, AutoGearRatios);
            var (front, rear) = DrivenRadii(isDouble);
            if (front + rear == 0f)
                return; // The wheels can't be measured before the car is in the scene. Its start calls this again.

            // A changed gear count makes the old table unfit, so its speeds are discarded and the
            // ratios are computed anew as well.
            var areTargetsNew = IsMissing(speedTargets);
            if (areTargetsNew)
                speedTargets = new float[gearsCount];
            var areRatiosNew = areTargetsNew || IsMissing(gearRatios);
            if (areRatiosNew)
                gearRatios = new float[gearsCount];
            // Switching to a double gearbox lands here and reseeds both ratio sets from the
            // current speeds.
            if (isDouble && (areTargetsNew || IsMissing(gearRatios2)))
            {
                gearRatios2 = new float[gearsCount];
                areRatiosNew = true;
            }
            minSpeedTargets = new float[gearsCount];
            var (speeds, ratios, ratios2) = (speedTargets!, gearRatios!, gearRatios2);

            // For a single gearbox the two values are already weighted shares, so their sum is the
            // mean radius; an undriven axle adds 0. A double gearbox gets two full radii, which
            // are averaged.
            var radius = isDouble ? (front + rear) * 0.5f : front + rear;
            var firstSetRadius = isDouble ? front : front + rear;

            for (var i = 0; i < gearsCount; i++)
            {
                // Manual ratios that already exist are kept, and their speeds are recomputed. With
                // two ratios, the larger one sets the redline speed because it reaches the redline
                // first.
                if (areRatiosNew || isAuto)
                {
                    // A top speed of 200 with five gears gives 40, 80, 120, 160 and 200. Later
                    // refreshes keep the lower gears' speeds but set the last one to the top speed
                    // again.
                    if (areTargetsNew || i == gearsCount - 1)
                        speeds[i] = Utility.Round(vehicle.Behaviour.topSpeed * (i + 1) / gearsCount, 1);
                    ratios[i] = RatioFor(speeds[i], firstSetRadius);
                    if (isDouble)
                        ratios2![i] = RatioFor(speeds[i], rear);
                }
                else
                    speeds[i] = SpeedAt(isDouble ? MathF.Max(ratios[i], ratios2![i]) : ratios[i], engine.redlineRPM);

                // An electric car pulls away from standstill, so its first gear has no minimum
                // speed.
                var isStandingStart = i == 0 && vehicle.IsElectric;
                if (isStandingStart)
                    minSpeedTargets[i] = 0f;
                else
                    minSpeedTargets[i] = SpeedAt(isDouble ? MathF.Min(ratios[i], ratios2![i]) : ratios[i], engine.minimumRPM);
                // Gears without an active override follow their new target. This must come after
                // the minimum speed is set, which bounds the first gear's upshift.
                if (!GetGearShiftOverrideSpeed(i, out _))
                    SetGearShiftOverrideSpeed(i, false, speeds[i]);
            }

            // Ratios of 3, 2 and 1 give a reverse ratio of 4.
            if (areRatiosNew)
            {
                reverseGearRatio = 2f * ratios.Average();
                if (isDouble)
                    reverseGearRatio2 = 2f * ratios2!.Average();
            }
            // Existing automatic tables keep the chosen reverse speed and derive its ratio.
            // Otherwise the ratio leads and the speed follows.
            if (isAuto && !areRatiosNew)
                reverseGearRatio = RatioFor(reverseSpeedTarget, firstSetRadius);
            else
                reverseSpeedTarget = Utility.Limit(
                    SpeedAt(isDouble ? MathF.Max(reverseGearRatio, reverseGearRatio2) : reverseGearRatio, engine.redlineRPM),
                    1f,
                    vehicle.TopSpeed
                );
            if (vehicle.IsElectric)
                reverseMinSpeedTarget = 0f;
            else
                reverseMinSpeedTarget = SpeedAt(
                    isDouble ? MathF.Min(reverseGearRatio, reverseGearRatio2) : reverseGearRatio,
                    engine.minimumRPM
                );

            // Must come after the loop, because SetGearShiftOverrideSpeed sets this field to 0.
            vehicle.topSpeed = isAuto ? vehicle.Behaviour.topSpeed : speeds[^1];

            // The final ratio is taken out here, so stored ratios exclude it. If the ungeared
            // speed at the redline is 800, a target of 40 with a final ratio of 4 gives 800 / 160
            // = 5.
            float RatioFor(float speed, float wheelRadius) =>
                Utility.Round(GetRatioFromSpeed(speed * finalGearRatio, wheelRadius, engine.redlineRPM), 3);
            float SpeedAt(float ratio, float rpm) => Utility.Round(GetSpeedFromRatio(ratio, radius, rpm), 1) / finalGearRatio;
        }

        /// <summary>Returns to automatic ratios.</summary>
        public void ResetGears()
        {
            if (!vehicle)
                return;
            reverseGearRatio = 0f;
            reverseSpeedTarget = 0f;
            // Null tables make the refresh seed everything again. Upshift overrides aren't
            // cleared, so gears with an active one keep it.
            gearRatios = gearRatios2 = speedTargets = null;
            // Sets the field because the property ignores the change while a double gearbox is in
            // use.
            autoGearRatios = true;
            RefreshGears();
        }

        /// <summary>
        /// A null table also counts as missing, since its length compares as null.
        /// </summary>
        bool IsMissing(float[]? table) => table?.Length != GearsCount;

        /// <summary>
        /// Returns the average wheel radius of each driven axle. If both share one gearbox, the center differential's bias weights them.
        /// </summary>
        (float Front, float Rear) DrivenRadii(bool isDouble)
        {
            float front = 0f;
            float rear = 0f;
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
            // With a bias of 0.4 and radii of 0.3 and 0.35, the shares are 0.12 and 0.21, which
            // add up to 0.33.
            if (!isDouble && CenterDifferential is { } center)
            {
                toFront = center.BiasAB;
                toRear = 1f - center.BiasAB;
            }
            // An axle without driven wheels stays at 0 and avoids a division by zero.
            if (vehicle.FrontMotorWheelsCount > 0)
                front *= toFront / vehicle.FrontMotorWheelsCount;
            if (vehicle.RearMotorWheelsCount > 0)
                rear *= toRear / vehicle.RearMotorWheelsCount;
            return (front, rear);
        }
    }
}
