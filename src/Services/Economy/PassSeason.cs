using System.Globalization;
using Nimbo;

namespace ZarnServices;

/// <summary>Seasons of a battle pass. They follow each other without a gap, starting at the pass's first start date.</summary>
static class PassSeason
{
    /// <summary>Parses the season's number from its instance ID.</summary>
    public static int NumberOf(string instance) => int.Parse(instance.AsSpan(instance.LastIndexOf('_') + 1), CultureInfo.InvariantCulture);

    /// <summary>Returns the pass with the dates and ID of the season at the given time.</summary>
    public static BattlePassInstance At(BattlePassInstance definition, DateTime now)
    {
        var pass = JsonPlugin.FromJson<BattlePassInstance>(JsonPlugin.ToJson(definition));
        var number = 0L;
        if (definition is { StartDate: { } first, DurationInHours: > 0 and var hours })
        {
            number = (long)Math.Floor((now - first) / TimeSpan.FromHours(hours));
            pass.StartDate = first.AddHours(number * hours);
            pass.EndDate = pass.StartDate.Value.AddHours(hours);
        }
        pass.InstanceID = string.Create(CultureInfo.InvariantCulture, $"{pass.ID}_{number}");
        pass.IsActive = definition.IsActive && number >= 0;
        return pass;
    }
}
