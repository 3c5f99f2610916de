/*
 * Reads and edits the gear tables and the upshift speeds that can replace the speed targets.
 * Getters check the gear index, ask RefreshGears for tables that are missing, and fall back to 0
 * if it can't build them yet. Setters hold a value between its neighbors, write it into the table
 * and call RefreshGears, which derives the matching ratios or speeds. The upshift speeds and their
 * flags are two parallel arrays that SizeOverrides keeps at the gear count. RefreshGears itself
 * calls the upshift methods, so these must not find the speed table missing at that point.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class TransmissionModule
    {
        /// <summary>
        /// Both bounds apply only to ratios set by hand; RefreshGears computes ratios without them.
        /// </summary>
        const float MaxRatio = 20f;
        const float MinRatio = 0.1f;

        /// <summary>Upshift speed of each gear, in km/h.</summary>
        float[]? gearShiftUpOverrideSpeeds;

        /// <summary>Whether a gear uses its upshift speed instead of its speed target.</summary>
        bool[]? overrideGearShiftUpSpeeds;

        /// <summary>Returns a gear's speed at the redline, in km/h.</summary>
        public float GetSpeedTarget(int direction, int gearIndex) => GetSpeed(direction, gearIndex, atIdle: false);

        /// <summary>Returns a gear's speed at the engine's minimum RPM, in km/h.</summary>
        public float GetMinSpeedTarget(int direction, int gearIndex) => GetSpeed(direction, gearIndex, atIdle: true);

        /// <summary>
        /// A direction of 0 counts as forward. Reverse ignores the gear index, but the index must
        /// still be valid or the result is 0.
        /// </summary>
        public float GetGearRatio(int direction, int gearIndex, bool applyFinalRatio, bool secondGearbox)
        {
            if (!IsGear(gearIndex, "get", "gear ratio"))
                return 0f;
            // Asking for the second set without a double gearbox quietly gives the first one.
            var isSecond = secondGearbox && UseDoubleGearbox;
            if (IsMissing(gearRatios) || isSecond && IsMissing(gearRatios2))
                RefreshGears();
            float ratio;
            if (direction < 0)
                ratio = isSecond ? reverseGearRatio2 : reverseGearRatio;
            else
                ratio = At(isSecond ? gearRatios2 : gearRatios, gearIndex);
            // A gear ratio of 2 with a final ratio of 4 gives 8 here.
            return applyFinalRatio ? ratio * finalGearRatio : ratio;
        }

        /// <summary>
        /// Sets a gear's speed at the redline, but keeps it between the speeds of the neighboring gears. Works only with automatic ratios.
        /// </summary>
        public void SetSpeedTarget(int direction, int gearIndex, float speed)
        {
            if (!AutoGearRatios || !IsGear(gearIndex, "set", "speed target"))
                return;
            if (IsMissing(speedTargets))
                RefreshGears();
            // RefreshGears returns without building anything if the engine is absent or the wheels
            // can't be measured, so the table is checked again.
            if (speedTargets is not { } speeds || IsMissing(speeds))
                return;
            if (direction < 0)
                reverseSpeedTarget = Utility.Limit(speed, 1f, vehicle.TopSpeed);
            else
            {
                // Speeds must rise with the gears. With targets of 40, 80 and 120, setting the
                // middle one to 130 stores 120.
                var upper = gearIndex < GearsCount - 1 ? speeds[gearIndex + 1] : vehicle.Behaviour.topSpeed;
                speeds[gearIndex] = Utility.Limit(speed, gearIndex > 0 ? speeds[gearIndex - 1] : 1f, upper);
            }
            RefreshGears();
        }

        /// <summary>
        /// Sets a gear's ratio, but keeps it between the ratios of the neighboring gears. Works only without automatic ratios.
        /// </summary>
        public void SetGearRatio(int direction, int gearIndex, float ratio, bool secondGearbox)
        {
            if (AutoGearRatios || !IsGear(gearIndex, "set", "gear ratio"))
                return;
            var isSecond = secondGearbox && UseDoubleGearbox;
            if (IsMissing(gearRatios) || isSecond && IsMissing(gearRatios2))
                RefreshGears();
            // This is the module's own array, not a copy, so the write below changes the table.
            if ((isSecond ? gearRatios2 : gearRatios) is not { } ratios || IsMissing(ratios))
                return;
            // Ratios fall as gears rise, so the next gear gives the lower bound and the previous
            // one the upper. With 3, 2 and 1.5, setting the middle one to 4 stores 3. Reverse may
            // not go below the top gear's ratio.
            if (direction >= 0)
                ratios[gearIndex] = Utility.Limit(
                    ratio,
                    gearIndex < GearsCount - 1 ? ratios[gearIndex + 1] : MinRatio,
                    gearIndex > 0 ? ratios[gearIndex - 1] : MaxRatio
                );
            else if (isSecond)
                reverseGearRatio2 = Utility.Limit(ratio, ratios[^1], MaxRatio);
            else
                reverseGearRatio = Utility.Limit(ratio, ratios[^1], MaxRatio);
            RefreshGears();
        }

        /// <summary>Gets a gear's own upshift speed. Returns whether the gear uses it.</summary>
        public bool GetGearShiftOverrideSpeed(int gearIndex, out float speed)
        {
            speed = 0f;
            // Sizing stops once the car is awake, so the length check below guards against a
            // missing or shorter array.
            if (!vehicle.Awaken)
                SizeOverrides();
            if (!IsGear(gearIndex, "get", "gear shift speed") || gearShiftUpOverrideSpeeds is not { } speeds || gearIndex >= speeds.Length)
                return false;
            // Zero marks an entry never filled, such as one added when the gear count grew. It
            // takes the speed target and keeps it.
            if (speeds[gearIndex] == 0f)
                speeds[gearIndex] = At(speedTargets, gearIndex);
            speed = speeds[gearIndex];
            return overrideGearShiftUpSpeeds![gearIndex];
        }

        public void SetGearShiftOverrideSpeed(int gearIndex, bool state, float speed)
        {
            SizeOverrides();
            if (!IsGear(gearIndex, "set", "gear shift speed") || gearShiftUpOverrideSpeeds is not { } speeds)
                return;
            // An upshift must fall between the previous gear's redline speed and this gear's own.
            // With targets of 40 and 80, the second gear stores 30 as 40 and 100 as 80. First gear
            // starts from its idle speed, and the last gear has no upper bound.
            var lower = gearIndex > 0 ? At(speedTargets, gearIndex - 1) : At(minSpeedTargets, 0);
            speeds[gearIndex] = Utility.Limit(
                speed,
                lower,
                gearIndex < GearsCount - 1 ? At(speedTargets, gearIndex) : float.PositiveInfinity
            );
            overrideGearShiftUpSpeeds![gearIndex] = state;
            vehicle.topSpeed = 0f;
        }

        /// <summary>
        /// Switches the override on or off and leaves the stored speed as it is.
        /// </summary>
        public void SetGearShiftOverrideSpeed(int gearIndex, bool state)
        {
            SizeOverrides();
            if (!IsGear(gearIndex, "set", "gear shift speed"))
                return;
            overrideGearShiftUpSpeeds![gearIndex] = state;
            vehicle.topSpeed = 0f;
        }

        void SizeOverrides()
        {
            // RefreshGears allocates speedTargets before it calls the upshift methods, which keeps
            // this from recursing.
            if (IsMissing(speedTargets))
                RefreshGears();
            // Copied, so that editing an upshift speed doesn't change the speed target.
            if (gearShiftUpOverrideSpeeds is null)
                gearShiftUpOverrideSpeeds = speedTargets?.ToArray();
            // Resizing keeps the existing gears' entries and adds zeros, which
            // GetGearShiftOverrideSpeed later fills.
            if (IsMissing(gearShiftUpOverrideSpeeds))
                Array.Resize(ref gearShiftUpOverrideSpeeds, GearsCount);
            if (overrideGearShiftUpSpeeds?.Length != GearsCount)
                Array.Resize(ref overrideGearShiftUpSpeeds, GearsCount);
        }

        /// <summary>
        /// Both reverse speeds are single values, but the index is still checked first.
        /// </summary>
        float GetSpeed(int direction, int gearIndex, bool atIdle)
        {
            if (!IsGear(gearIndex, "get", "speed target"))
                return 0f;
            if (IsMissing(speedTargets))
                RefreshGears();
            if (direction < 0)
                return atIdle ? reverseMinSpeedTarget : reverseSpeedTarget;
            return At(atIdle ? minSpeedTargets : speedTargets, gearIndex);
        }

        /// <summary>Returns 0 until the tables exist.</summary>
        static float At(float[]? table, int index) => table is not null && index < table.Length ? table[index] : 0f;

        /// <summary>
        /// Logs an error for a bad index, so callers only need to return. The two strings just
        /// complete the message.
        /// </summary>
        bool IsGear(int index, string what, string of)
        {
            if (index >= 0 && index < GearsCount)
                return true;
            ToolkitDebug.Error(
                $"We couldn't {what} the requested vehicle {of}, it seems like the gear index is out of range!",
                vehicle,
                true
            );
            return false;
        }
    }
}
