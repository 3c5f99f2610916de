namespace Rigwork.Base;

/// <summary>A tire compound that wheels choose from the settings. It determines their grip.</summary>
public sealed partial class VehicleTireCompound : ToolkitComponent
{
    /// <summary>A complex compound has a separate friction curve for braking. A complex stiffness changes with speed.</summary>
    public enum FrictionComplexity
    {
        Simple,
        Complex,
    }

    public FrictionComplexity frictionComplexity;

    /// <summary>Forward friction while driving.</summary>
    public WheelColliderFrictionCurve wheelColliderAccelerationFriction = new(0.2f, 1f, 0.8f, 0.75f);

    /// <summary>Forward friction while braking. Only complex compounds use it.</summary>
    public WheelColliderFrictionCurve wheelColliderBrakeFriction = new(0.2f, 1f, 0.8f, 0.75f);

    public WheelColliderFrictionCurve wheelColliderSidewaysFriction = new(0.25f, 1f, 0.5f, 0.75f);

    /// <summary>Sorted by width.</summary>
    public WidthFrictionModifier[] widthFrictionModifiers = [new(150, 0.8625f), new(400, 1.03125f), new(650, 1.3476f)];

    /// <summary>Multiplier for the friction on a fully wet road.</summary>
    public float wetFrictionMultiplier = 0.955f;

    /// <summary>Multiplier for the slip on a fully wet road.</summary>
    public float wetSlipMultiplier = 1.15f;

    public string name;

    public VehicleTireCompound(string? name) => this.name = Unique(name);

    /// <summary>Creates a copy with a unique name.</summary>
    public VehicleTireCompound(VehicleTireCompound tireCompound)
    {
        name = Unique(tireCompound.name);
        frictionComplexity = tireCompound.frictionComplexity;
        wheelColliderAccelerationFriction = tireCompound.wheelColliderAccelerationFriction;
        wheelColliderBrakeFriction = tireCompound.wheelColliderBrakeFriction;
        wheelColliderSidewaysFriction = tireCompound.wheelColliderSidewaysFriction;
        widthFrictionModifiers = tireCompound.widthFrictionModifiers;
        wetFrictionMultiplier = tireCompound.wetFrictionMultiplier;
        wetSlipMultiplier = tireCompound.wetSlipMultiplier;
    }

    public string Name
    {
        get => name;
        set => name = Unique(value);
    }

    public bool IsValid
    {
        get
        {
            if (!(wetFrictionMultiplier >= 0f && wetSlipMultiplier >= 0f) || widthFrictionModifiers.Length < 2)
                return false;
            for (var i = 1; i < widthFrictionModifiers.Length; i++)
                if (widthFrictionModifiers[i].width < widthFrictionModifiers[i - 1].width)
                    return false;
            return true;
        }
    }

    /// <summary>The width is in mm, the wetness between 0 and 1.</summary>
    public float GetStiffness(float frictionCurveStiffness, float width, float wetness) =>
        Utility.Lerp(1f, wetFrictionMultiplier, wetness) * WidthFriction(width) * frictionCurveStiffness;

    float WidthFriction(float width)
    {
        var modifiers = widthFrictionModifiers;
        if (modifiers.Length == 0)
            return 0f;
        if (width < modifiers[0].width)
            return modifiers[0].frictionMultiplier;
        for (var i = 1; i < modifiers.Length; i++)
        {
            var (narrow, wide) = (modifiers[i - 1], modifiers[i]);
            if (width >= narrow.width && width <= wide.width)
                return Utility.LerpUnclamped(
                    narrow.frictionMultiplier,
                    wide.frictionMultiplier,
                    Utility.InverseLerp(narrow.width, wide.width, width)
                );
        }
        return modifiers[^1].frictionMultiplier;
    }

    string Unique(string? wanted) =>
        PresetNames.MakeUnique(wanted, "New Tire Compound", this, ToolkitSettings.Instance?.tireCompounds, t => t.name);

    /// <summary>Friction multiplier for a tire width in mm.</summary>
    public readonly record struct WidthFrictionModifier(int width, float frictionMultiplier);

    /// <summary>A friction curve like <see cref="WheelFrictionCurve"/>, with a stiffness that can change with speed.</summary>
    public record struct WheelColliderFrictionCurve(float extremumSlip, float extremumValue, float asymptoteSlip, float asymptoteValue)
    {
        public FrictionComplexity stiffnessComplexity;
        public float stiffness = 1f;
        public Utility.SimpleInterval stiffnessInterval = new(1f, 0.9f);

        /// <summary>In km/h.</summary>
        public Utility.SimpleInterval stiffnessSpeedInterval = new(18f, 54f);

        public readonly float GetStiffness(float speed) =>
            stiffnessComplexity == FrictionComplexity.Simple
                ? stiffness
                : stiffnessInterval.LerpUnclamped(stiffnessSpeedInterval.InverseLerp(speed));
    }
}
