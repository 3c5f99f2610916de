namespace Nimbo;

/// <summary>Duration of a limit, a state or a task pool.</summary>
public enum DatePeriod
{
    Day,
    Week,
    Month,
    Year,
    AllTime,
}
