namespace Rigwork.Base;

public partial class ToolkitSettings
{
    internal VehicleAILayer[]? aiLayers;
    internal VehicleCamera[] cameras = [];
    internal VehicleEngine[] engines = [];
    internal VehicleTireCompound[] tireCompounds = [];
    internal VehicleGroundMapper.GroundModule[] grounds = [];

    // Every car needs these presets, except for chargers. Reading an empty list reloads the settings and marks them as invalid.
    public VehicleAILayer[] AILayers
    {
        get => NotEmpty(ref aiLayers);
        set
        {
            if (value is { Length: > 0 })
                aiLayers = value;
        }
    }

    public VehicleCamera[] Cameras
    {
        get => NotEmpty(ref cameras!);
        set => cameras = value;
    }
    public VehicleEngine[] Engines
    {
        get => NotEmpty(ref engines!);
        set => engines = value;
    }
    public VehicleCharger[] Chargers { get; set; } = [];
    public VehicleTireCompound[] TireCompounds
    {
        get => NotEmpty(ref tireCompounds!);
        set => tireCompounds = value;
    }
    public VehicleGroundMapper.GroundModule[] Grounds
    {
        get => NotEmpty(ref grounds!);
        set => grounds = value;
    }

    static T[] NotEmpty<T>(ref T[]? list)
    {
        if (list is null or { Length: 0 })
            RefreshInternalErrors();
        return list ?? [];
    }

    // ---- Names for pick lists ----

    public string[] GetAILayersNames(bool useNumbers) => Names(AILayers, l => l.name, useNumbers);

    public string[] GetCamerasNames(bool useNumbers) => Names(Cameras, c => c.name, useNumbers);

    public string[] GetEnginesNames(bool useNumbers) => Names(Engines, e => e.Name, useNumbers);

    public string[] GetChargersNames(bool useNumbers) => Names(Chargers, c => c.Name, useNumbers);

    public string[] GetTireCompoundsNames(bool useNumbers) => Names(TireCompounds, t => t.Name, useNumbers);

    public string[] GetGroundsNames(bool useNumbers) => Names(Grounds, g => g.Name!, useNumbers);

    static string[] Names<T>(T[] presets, Func<T, string> nameOf, bool useNumbers) =>
        [.. presets.Select((preset, i) => useNumbers ? $"{i}. {nameOf(preset)}" : nameOf(preset))];
}
