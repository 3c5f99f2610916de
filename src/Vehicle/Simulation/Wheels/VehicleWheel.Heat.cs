namespace Rigwork.Core;

public partial class VehicleWheel
{
    const string EmissionProperty = "_EmissionColor";

    [Runtime]
    Material? rimEdgeMaterial;

    [Runtime]
    Material? brakeDiscMaterial;

    [Runtime]
    string? rimMaterialEmissionColorPropertyName;

    void HeatBrake(Vehicle vehicle, WheelModule module)
    {
        if (brakeModule is null)
            return;
        var threshold = brakeModule.BrakeHeatThreshold;
        var intensity = Utility.Clamp01(
            (brakeTorque - vehicle.stats.engineBrakeTorque) * Utility.Clamp01(MathF.Abs(RPM * 0.025f)) / brakeModule.BrakeTorque
        );
        var temperature = NextBrakeTemperature(BrakeTemperature, intensity, RPM, Time.Delta, threshold);
        if (temperature == BrakeTemperature)
            return;

        BrakeTemperature = temperature;
        BrakeTorqueLoss = Utility.Clamp01(temperature - threshold);
        if (temperature < threshold || !module.BrakeDiscRenderer || brakeDiscMaterial is null)
            return;
        var glow = Scaled(Settings.brakeHeatEmissionColor, BrakeTorqueLoss);
        brakeDiscMaterial.SetColor(Settings.brakeMaterialEmissionColorProperty, glow);
    }

    internal static float NextBrakeTemperature(float temperature, float intensity, float rpm, float seconds, float threshold)
    {
        var rate = 2f * intensity * (MathF.Abs(rpm) / 100f + 1f) - 1f;
        temperature += rate * seconds * 0.05f * Utility.Lerp(Settings.BrakeCoolingSpeed, Settings.BrakeHeatingSpeed, intensity);
        return Utility.Limit(temperature, 0f, Settings.clampBrakeHeat ? threshold + 1f : float.PositiveInfinity);
    }

    void GlowRim(WheelModule module)
    {
        if (module.RimEdgeRenderer is not { } edge || !edge)
            return;
        var temperature =
            tireHealth > 0f
                ? 0f
                : Utility.Lerp(RimTemperature, MathF.Abs(HitInfo.ForwardSlip) * Utility.Clamp01(MathF.Abs(RPM)), Time.Delta * 2.5f);
        if (temperature == RimTemperature)
            return;
        RimTemperature = temperature;
        rimEdgeMaterial?.SetColor(GetRimMaterialEmissionColorPropertyName(), Scaled(Settings.rimEdgeEmissionColor, RimTemperature));
        edge.Enabled = !module.HideRimEdgePerDefault || RimTemperature > 0f;
    }

    /// <summary>Returns the name of the shader property for the rim's emission color. The settings can replace the default.</summary>
    public string GetRimMaterialEmissionColorPropertyName() =>
        rimMaterialEmissionColorPropertyName ??= string.IsNullOrEmpty(Settings.customRimShaderEmissionColorProperty)
            ? EmissionProperty
            : Settings.customRimShaderEmissionColorProperty;

    public void RefreshRimMaterialEmissionColorPropertyName() => rimMaterialEmissionColorPropertyName = null;

    static Color Scaled(Color color, float by) => new(color.R * by, color.G * by, color.B * by, color.A * by);
}
