/*
 * Models one axle's brakes, deriving the torque from type, size, pads, pistons, pressure and
 * friction. Each of those properties limits its input, stores it and recalculates the torque at
 * once. The public fields do not, so after writing them call RecalculateBrakeTorque, unless the
 * torque has never been computed. Torque and heat threshold are filled in on first read if still
 * unset.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>The brakes of one axle. Their torque is computed from their construction.</summary>
    public sealed class BrakeModule
    {
        public enum BrakeType
        {
            /// <summary>
            /// As the first value, this is the type of a new module.
            /// </summary>
            Steel,
            DrilledSteel,
            SlottedSteel,
            CarbonCeramic,
            Drum,
        }

        /// <summary>
        /// Also the reference for the heat threshold, which is why drums come out at 0 there.
        /// </summary>
        const float DrumDensity = 7250f;
        const float MinTorque = 10f;

        public BrakeType type;
        public float density = 5000f;
        public float diameter = 0.2f;
        public int pistons = 2;
        public int pads = 2;
        public float pressure = 70f;
        public float friction = 0.9f;

        /// <summary>Share of the brake torque that the pedal uses. The handbrake always uses all of it.</summary>
        public float pedalShare = 1f;

        float brakeTorque;
        float brakeHeatThreshold;

        public BrakeType Type
        {
            get => type;
            set
            {
                type = value;
                // Density has to be set before the threshold that is computed from it.
                density = value switch
                {
                    BrakeType.Steel => 5000f,
                    BrakeType.DrilledSteel => 4500f,
                    BrakeType.SlottedSteel => 3500f,
                    BrakeType.CarbonCeramic => 1900f,
                    _ => DrumDensity,
                };
                // Lighter discs tolerate more heat: 1900 gives about 0.74, and 5000 about 0.31.
                // Drums give 0, which BrakeHeatThreshold takes as unset and replaces with 1 −
                // 0.725 = 0.275.
                brakeHeatThreshold = Utility.Clamp01(1f - density / DrumDensity);
                RecalculateBrakeTorque();
            }
        }

        /// <summary>Density of the disc, in kg/m³.</summary>
        public float Density => density;

        /// <summary>In meters.</summary>
        public float Diameter
        {
            get => diameter;
            set
            {
                diameter = Utility.AtLeast(value, 0.01f);
                RecalculateBrakeTorque();
            }
        }

        public int Pistons
        {
            get => pistons;
            set
            {
                pistons = Math.Max(value, 1);
                RecalculateBrakeTorque();
            }
        }
        public int Pads
        {
            get => pads;
            set
            {
                pads = Math.Max(value, 1);
                RecalculateBrakeTorque();
            }
        }
        public float Pressure
        {
            get => pressure;
            set
            {
                pressure = Utility.AtLeast(value, 1f);
                RecalculateBrakeTorque();
            }
        }
        public float Friction
        {
            get => friction;
            set
            {
                friction = Utility.AtLeast(value, 0.01f);
                RecalculateBrakeTorque();
            }
        }

        /// <summary>In N·m.</summary>
        public float BrakeTorque
        {
            get
            {
                // The setter never stores less than MinTorque, so a lower value means that nothing
                // has been computed yet.
                if (brakeTorque < MinTorque)
                    RecalculateBrakeTorque();
                return brakeTorque;
            }
            // A torque set by hand lasts until the next recalculation, which any of the
            // construction properties triggers.
            set => brakeTorque = Utility.AtLeast(value, MinTorque);
        }

        /// <summary>Heat, 0 to 1, above which the brakes fade.</summary>
        public float BrakeHeatThreshold => brakeHeatThreshold == 0f ? brakeHeatThreshold = 1f - density * 0.0001f : brakeHeatThreshold;

        /// <summary>
        /// Assigns through the property to apply the minimum. The starting values give 0.9 × π × 2
        /// × 0.2 × 70 × 2 × 10, about 1583 N·m. As a drum they give about 544, where pads and
        /// pistons play no part and the torque grows with the cube of the diameter.
        /// </summary>
        public void RecalculateBrakeTorque() =>
            BrakeTorque =
                type == BrakeType.Drum
                    ? 2f * friction * pressure * (diameter / 8f) * (diameter * diameter / 4f) * 1.4961948f * 10000f / 0.8660254f
                    : friction * MathF.PI * pads * diameter * pressure * pistons * 10f;
    }
}
