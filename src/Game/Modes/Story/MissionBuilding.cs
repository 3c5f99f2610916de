namespace ZarnStudios;

/// <summary>Where a mission leads on foot. What he comes for goes with the place.</summary>
public enum MissionBuilding
{
    /// <summary>The mission begins at the wheel.</summary>
    None,

    /// <summary>A friend waits in its cell.</summary>
    PoliceOffice,

    /// <summary>A bag of money lies behind its vault.</summary>
    Bank,
}
