namespace Nimbo;

/// <summary>How long a limit, a state or a task pool lasts.</summary>
public enum DatePeriod
{
    Day,
    Week,
    Month,
    Year,
    AllTime,
}
