namespace Rigwork.Core;

public enum VehicleDifferentialType
{
    Open,
    Custom,
    Locked,
    LimitedSlip,
}
