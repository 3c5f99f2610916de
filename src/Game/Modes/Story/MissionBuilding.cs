namespace ZarnStudios;

/// <summary>The building that a mission on foot leads to. The mission's goal depends on it.</summary>
public enum MissionBuilding
{
    /// <summary>The mission starts at the wheel.</summary>
    None,

    /// <summary>A friend waits in a cell.</summary>
    PoliceOffice,

    /// <summary>A bag of money lies in the vault.</summary>
    Bank,
}
