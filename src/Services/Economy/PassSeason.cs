using System.Globalization;
using Nimbo;

namespace ZarnServices;

/// <summary>A battle pass runs again and again, one season after the other, from its first start on.</summary>
static class PassSeason
{
    /// <summary>From the season's id.</summary>
    public static int NumberOf(string instance) => int.Parse(instance.AsSpan(instance.LastIndexOf('_') + 1), CultureInfo.InvariantCulture);

    /// <summary>The pass as it is at this moment.</summary>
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
