namespace Nimbo;

public sealed class CalendarInstance
{
    public bool IsAvailable;
    public DateTime? EndDate;
}

public sealed class CalendarPosition { public int Position; }
