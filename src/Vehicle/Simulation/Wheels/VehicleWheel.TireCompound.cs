namespace Rigwork.Core;

public partial class VehicleWheel
{
    int tireCompoundIndex = -1;

    /// <summary>Name by which the compound is found again after the settings' list has changed.</summary>
    string tireCompoundName = "";

    [Runtime]
    VehicleTireCompound? tireCompound;

    /// <summary>Index into the settings' tire compounds; −1 for none.</summary>
    public int TireCompoundIndex
    {
        get
        {
            var compounds = Settings.tireCompounds;
            if (tireCompoundName == "")
            {
                if (tireCompoundIndex >= 0 && tireCompoundIndex < compounds.Length)
                    tireCompoundName = compounds[tireCompoundIndex].name;
            }
            else if (tireCompound is null || tireCompound.name != tireCompoundName)
            {
                tireCompoundIndex = Array.FindIndex(compounds, c => c.name == tireCompoundName);
                tireCompound = tireCompoundIndex < 0 ? null : compounds[tireCompoundIndex];
                if (tireCompound is null)
                    tireCompoundName = "";
            }
            return tireCompoundIndex;
        }
        set
        {
            if (HasInternalErrors || value < 0 || value == tireCompoundIndex || value >= Settings.tireCompounds.Length)
                return;
            tireCompound = Settings.tireCompounds[value];
            tireCompoundName = tireCompound.name;
            tireCompoundIndex = value;
        }
    }

    public VehicleTireCompound? TireCompound
    {
        get
        {
            if (HasInternalErrors || TireCompoundIndex is var index && (index < 0 || index >= Settings.tireCompounds.Length))
            {
                tireCompoundIndex = -1;
                return tireCompound = null;
            }
            return tireCompound = Settings.tireCompounds[index];
        }
    }
}
