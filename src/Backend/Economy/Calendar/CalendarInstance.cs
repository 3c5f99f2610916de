using System.Text;

namespace Nimbo;

public enum CalendarTemplate
{
    CUSTOM,
    MONTHLY_TEMPLATE,
    WEEKLY_TEMPLATE,
}

public enum ActivationType
{
    ALWAYS_AVAILABLE,
    BY_PURCHASE,
}

public class NimboCalendarCustomData : NimboBaseCustomData;

/// <summary>A series of days with a reward each, and the player's progress in it. The backend keeps track of the days.</summary>
public sealed class CalendarInstance : ICustomData<NimboCalendarCustomData>
{
    /// <summary>Also its ID in the catalog "NimboCalendar".</summary>
    public string ID = "";

    public string InstanceID = "";
    public string DisplayName = "";
    public string Description = "";
    public bool Enabled;
    public bool Looped;
    public bool NoPenalty;
    public bool DontIncrementIndexWhenSkipping;
    public NimboPrice? Price;
    public CalendarTemplate Template;
    public ActivationType Activation;
    public List<CalendarPosition>? Positions;
    public CalendarWeekTemplate? WeekTemplate;
    public CalendarMonthTemplate? MonthTemplate;
    public int CurrentIndex;
    public bool IsAvailable;

    /// <summary>Number of days waiting to be collected.</summary>
    public int BadgeCount;

    public DateTime? EndDate;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboCalendarCustomData => CustomData.Read<T>(CustomRawData);

    public void AddPostion(CalendarPosition position)
    {
        position.Position = GetCustomPositions().Count;
        Positions!.Add(position);
    }

    public void RemoveLastPosition()
    {
        if (Positions is { Count: > 0 })
            Positions.RemoveAt(Positions.Count - 1);
    }

    public List<CalendarPosition> GetCustomPositions() => Positions ??= [];

    public List<CalendarPosition> GetWeeklyPositions() => (WeekTemplate ??= new()).GetPositions();

    /// <param name="monthIndex">0 is January.</param>
    public List<CalendarPosition> GetMonthlyPositions(int monthIndex) => (MonthTemplate ??= new()).GetPositions(monthIndex);

    /// <summary>Replaces the day with this index.</summary>
    public void UpdatePosition(CalendarPosition position, int index)
    {
        if (Positions?.FindIndex(one => one.Position == index) is >= 0 and var at)
            Positions[at] = position;
    }

    /// <summary>Returns an ID for the combination of this calendar and its template, made of letters and digits only.</summary>
    public string GetTemplateInstanceID() =>
        Convert.ToBase64String(Encoding.ASCII.GetBytes(ID + (int)Template)).Replace("/", "").Replace("+", "").Replace("=", "");

    /// <summary>Removes the days of other templates, and the price if the calendar is free.</summary>
    public void CleanUp()
    {
        if (Template is CalendarTemplate.WEEKLY_TEMPLATE or CalendarTemplate.MONTHLY_TEMPLATE)
            Positions = null;
        if (Template is CalendarTemplate.WEEKLY_TEMPLATE or CalendarTemplate.CUSTOM)
            MonthTemplate = null;
        if (Template is CalendarTemplate.MONTHLY_TEMPLATE or CalendarTemplate.CUSTOM)
            WeekTemplate = null;
        if (Activation == ActivationType.ALWAYS_AVAILABLE)
            Price = null;
    }
}
