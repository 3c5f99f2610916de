namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>Springs and alignment of one axle; all its wheels share it.</summary>
    public sealed class SuspensionModule(Vehicle? vehicle)
    {
        /// <summary>Below this travel a wheel can't follow the road.</summary>
        const float MinTravel = 0.05f;

        float length = 0.2f,
            lengthStance;
        float stiffness = 30000f,
            damper = 4500f,
            target = 0.5f;
        float camber,
            caster,
            toe,
            sideOffset;

        /// <summary>Takes over what the source has set and keeps the defaults for the rest.</summary>
        public SuspensionModule(Vehicle? vehicle, SuspensionModule source)
            : this(vehicle)
        {
            if (source.length > 0f)
                length = source.length;
            if (source.stiffness > 0f)
                stiffness = source.stiffness;
            if (source.damper > 0f)
                damper = source.damper;
            if (source.target > 0f)
                target = source.target;
            lengthStance = source.lengthStance;
            if (source.camber != 0f)
                camber = source.camber;
            if (source.caster != 0f)
                caster = source.caster;
            if (source.toe != 0f)
                toe = source.toe;
            if (source.sideOffset != 0f)
                sideOffset = source.sideOffset;
        }

        /// <summary>Metres.</summary>
        public float Length
        {
            get => length;
            set
            {
                length = MathF.Max(value, 0.001f);
                LengthStance = lengthStance;
            }
        }

        /// <summary>Raises (above 0) or lowers the car: the travel is <see cref="Length"/> × (1 + stance).</summary>
        public float LengthStance
        {
            get => lengthStance;
            set => lengthStance = Utility.Limit(value, -Utility.Clamp01(1f - MinTravel / length), 1f);
        }

        /// <summary>Metres.</summary>
        public float Travel => length * (1f + lengthStance);

        /// <summary>N/m.</summary>
        public float Stiffness
        {
            get => stiffness;
            set => stiffness = MathF.Max(value, 1f);
        }

        /// <summary>N·s/m.</summary>
        public float Damper
        {
            get => damper;
            set => damper = MathF.Max(value, 1f);
        }

        /// <summary>Where on its travel the wheel rests, 0..1.</summary>
        public float Target
        {
            get => target;
            set => target = Utility.Clamp01(value);
        }

        /// <summary>Degrees.</summary>
        public float Camber
        {
            get => camber;
            set => camber = LimitBoth(value, ToolkitBehaviour.Settings.maximumCamberAngle);
        }
        public float Caster
        {
            get => caster;
            set => caster = LimitBoth(value, ToolkitBehaviour.Settings.maximumCasterAngle);
        }
        public float Toe
        {
            get => toe;
            set => toe = LimitBoth(value, ToolkitBehaviour.Settings.maximumToeAngle);
        }

        /// <summary>Metres away from the car.</summary>
        public float SideOffset
        {
            get => sideOffset;
            set => sideOffset = LimitBoth(value, ToolkitBehaviour.Settings.maximumSideOffset);
        }

        public bool IsValid => vehicle;

        public static implicit operator bool([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] SuspensionModule? module) =>
            module is not null;

        static float LimitBoth(float value, float maximum) => Utility.Limit(value, -maximum, maximum);
    }
}
