namespace Rigwork.Base;

/// <summary>A lamp of the car: decides once a frame whether it is lit, makes its glass glow and drives its real light.</summary>
public partial class VehicleLight(Vehicle vehicle) : ToolkitComponent
{
    public enum Type
    {
        Headlight,
        InteriorLight,
        SideSignalLight,
        RearLight,
    }

    public enum Side
    {
        Left,
        Right,
    }

    /// <summary>A filament takes a moment, a diode none.</summary>
    public enum Technology
    {
        Lamp,
        LED,
    }

    /// <summary>Color lights a material up, SwitchObjects shows a glowing mesh over the dark one.</summary>
    public enum EmissionType
    {
        None,
        Color,
        SwitchObjects,
    }

    public enum HeadlightBehaviour
    {
        DaytimeRunning,
        Fog,
        HighBeam,
        Indicator,
        LicensePlate,
        LowBeam,
    }

    public enum RearLightBehaviour
    {
        Brake,
        DaytimeRunning,
        Fog,
        Indicator,
        LicensePlate,
        Reverse,
        Tail,
    }

    /// <summary>How hard a computer driver may brake without lamps: he is always a little on it.</summary>
    const float LightFoot = 0.25f;

    /// <summary>A second.</summary>
    const float StarterStrokes = 8f;

    public readonly Vehicle vehicle = vehicle;
    public Type type;
    public Side side;
    public Technology technologyType;
    public EmissionType emission;
    public HeadlightBehaviour headlight;
    public RearLightBehaviour rearLight;
    public MeshRenderer? renderer,
        emissiveRenderer;
    public int materialIndex;
    public Color emissionColor = Color.White;

    /// <summary>What must rise out of the body first.</summary>
    public PopUpPart? popUp;

    /// <summary>What the eye sees around a lit lamp.</summary>
    public MeshRenderer? halo;

    /// <summary>The light it throws, if any.</summary>
    public VehicleLightSource? source;

    [Runtime]
    Material? glass;

    /// <summary>Further up in the car's list, with the same glass: the first that is lit wins.</summary>
    [Runtime]
    VehicleLight[] before = [];

    [Runtime]
    float glow;

    [Runtime]
    bool hasHighBeam;

    [Runtime]
    public bool Awaken { get; private set; }

    [Runtime]
    public bool IsOn { get; private set; }

    /// <summary>Lamps are started in the order of the car's list.</summary>
    public void Restart()
    {
        (Awaken, IsOn, glow) = (false, false, 0f);
        if (HasInternalErrors || !vehicle)
            return;
        if (emission == EmissionType.Color && renderer)
            TakeGlass(renderer);
        if (emissiveRenderer)
            emissiveRenderer.Enabled = false;
        if (halo)
            halo.Enabled = false;
        if (source)
            source.Restart();
        hasHighBeam = Array.Exists(vehicle.Lights, static l => l is { type: Type.Headlight, headlight: HeadlightBehaviour.HighBeam });
        Awaken = true;
    }

    /// <summary>The car gets a material of its own: else all cars of its kind would brake together.</summary>
    void TakeGlass(MeshRenderer body)
    {
        var index = Math.Clamp(materialIndex, 0, Math.Max(body.SharedMaterials.Length - 1, 0));
        before = Array.FindAll(vehicle.Lights[..Math.Max(Array.IndexOf(vehicle.Lights, this), 0)], l =>
            l.emission == EmissionType.Color && l.renderer == renderer && l.materialIndex == materialIndex
        );
        glass ??= before is [{ glass: { } shared }, ..] ? shared : MakeOwn(body.SharedMaterials.ElementAtOrDefault(index));
    }

    Material? MakeOwn(Material? common)
    {
        if (common is null)
            return null;
        var own = new Material(common);
        foreach (var part in vehicle.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
        {
            var slot = Array.IndexOf(part.SharedMaterials, common);
            if (slot < 0)
                continue;
            // The array may belong to all copies of the car.
            part.SharedMaterials = [.. part.SharedMaterials];
            part.SharedMaterials[slot] = own;
        }
        return own;
    }

    bool IsLowBeam => type == Type.Headlight && headlight == HeadlightBehaviour.LowBeam;

    // ---- Every frame ----

    public void Update()
    {
        if (!Awaken || !vehicle)
            return;
        IsOn = IsWanted();
        if (popUp && IsOn)
        {
            popUp.Ask();
            IsOn = popUp.IsOpen;
        }
        var target = IsOn ? 1f : 0f;
        glow = technologyType == Technology.LED ? target : Utility.Lerp(glow, target, Time.Delta * Settings.lampLightsIntensityDamping);
        if (glow < 0.01f)
            glow = 0f;
        var supply = Supply();
        if (emission == EmissionType.SwitchObjects && emissiveRenderer)
        {
            if (emissiveRenderer.Enabled != IsOn)
                emissiveRenderer.Enabled = IsOn;
        }
        else if (glass is not null)
            Shine(glass, supply);
        if (halo && halo.Enabled != glow > 0.3f)
            halo.Enabled = glow > 0.3f;
        // The far light takes the near one's place; its glass stays lit.
        if (source)
            source.OnUpdate(IsLowBeam && vehicle.Stats.isHighBeamHeadlightsOn && hasHighBeam ? 0f : glow * supply);
    }

    /// <summary>Lamps that share a glass are asked in order: each shows itself unless one before it already does.</summary>
    void Shine(Material lit, float supply)
    {
        foreach (var other in before)
            if (other.glow >= glow)
                return;
        var light = emissionColor * (glow * supply);
        if (lit.Emission != light)
            lit.Emission = light;
    }

    /// <summary>Share of the current that a starter leaves to the lamps: they dim with each stroke that it turns the engine on.</summary>
    float Supply() =>
        vehicle is { IsElectric: false, Stats: { isEngineStarting: true, isEngineRunning: false } }
            ? 0.6f + 0.4f * MathF.Sin(Time.Now * StarterStrokes * MathF.Tau)
            : 1f;

    bool IsWanted()
    {
        ref readonly var stats = ref vehicle.Stats;
        var isHitched = vehicle is not VehicleTrailer trailer || trailer.Joint.ConnectedVehicle;
        var lights = stats.isLightsOn || stats.inDarknessWeatherZone || isHitched && Manager is { IsNight: true };
        var power = lights || stats.isEngineRunning || stats.isEngineStarting || stats.isEngineStall;
        var fog = stats.inFogWeatherZone || Manager is { fogTime: true };
        var signal = side == Side.Left ? stats.isSignalLeftLightsOn : stats.isSignalRightLightsOn;
        return type switch
        {
            Type.InteriorLight => stats.isInteriorLightsOn,
            Type.SideSignalLight => signal,
            Type.Headlight => headlight switch
            {
                HeadlightBehaviour.Indicator => signal,
                HeadlightBehaviour.Fog => fog && power,
                HeadlightBehaviour.HighBeam => stats.isHighBeamHeadlightsOn && power,
                HeadlightBehaviour.DaytimeRunning => power || fog,
                _ => lights,
            },
            _ => rearLight switch
            {
                RearLightBehaviour.Brake => power && vehicle.Inputs.Brake > (vehicle is { IsAI: true, assistant: false } ? LightFoot : 0f),
                RearLightBehaviour.DaytimeRunning => power,
                RearLightBehaviour.Fog => fog && power,
                RearLightBehaviour.Indicator => signal,
                RearLightBehaviour.Reverse => stats.isReversing && power,
                RearLightBehaviour.Tail => lights || stats.inFogWeatherZone,
                _ => lights,
            },
        };
    }
}
